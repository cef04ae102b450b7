#include "ui/dialogs/RatingPopup.h"

#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/drawing/Clip.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(RatingPopup);

void RatingPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    auto const& rating = ParameterAs<RatingPopupParameter>();
    m_iconCount = std::max(std::min(rating.IconCount, rating.MaxValue), 1);
    m_maxValue = std::max({rating.MaxValue, rating.MinValue, 1});
    m_value = std::max(std::min(rating.Value, rating.MaxValue), 1);
    for (int i = 1; i < m_iconCount; ++i)
    {
        Duplicate(*m_outlineIcon);
        Duplicate(*m_filledIcon);
    }
    m_slider->SetRange(0, static_cast<float>(m_maxValue));
    m_slider->SetValue(static_cast<float>(m_value));
    SyncValue();

    m_slider->ValueChanged.Connect(this, [this](float value) { OnValueChanged(value); });
    m_okButton->OnClick(this, [this] { OnOkClicked(); });
    m_cancelButton->OnClick(this, [this] { OnCancelClicked(); });
    m_backgroundButton->OnClick(this, [this] { OnCancelClicked(); });
}

// A half goes to the even neighbour.
void RatingPopup::OnValueChanged(float value)
{
    m_value = std::clamp(static_cast<int>(std::lrint(value)), 1, m_maxValue);
    SyncValue();
}

void RatingPopup::SyncValue()
{
    auto const width = m_iconWidth * static_cast<float>(m_iconCount);
    m_rectMask->SetPadding({.Right = width - width / static_cast<float>(m_maxValue) * static_cast<float>(m_value)});
    m_valueText->SetText(std::to_string(m_value));
}

void RatingPopup::OnOkClicked()
{
    OnClickClose();
    ParameterAs<RatingPopupParameter>().OnRated(m_value);
}

void RatingPopup::OnCancelClicked()
{
    OnClickClose();
    ParameterAs<RatingPopupParameter>().OnCanceled();
}

}
