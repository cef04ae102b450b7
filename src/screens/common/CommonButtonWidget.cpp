#include "screens/common/CommonButtonWidget.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(CommonButtonWidget);

namespace
{

struct Look
{
    std::string_view Background;
    std::string_view Text;
    bool HasOutline = false;
};

Look LookOf(CommonButtonStyle style)
{
    switch (style)
    {
    case CommonButtonStyle::ENABLE_A: return {"accent", "white"};
    case CommonButtonStyle::ENABLE_B: return {"cyan", "ground"};
    case CommonButtonStyle::DISABLE_A: return {"muted", "white"};
    case CommonButtonStyle::DISABLE_B: return {"muted", "ground"};
    default: return {"ground", "muted", true};
    }
}

bool TakesTaps(CommonButtonStyle style)
{
    return style < CommonButtonStyle::DISABLE_A;
}

}

void CommonButtonWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<CommonButtonWidgetParameter>();
    UpdateUI(settings.Style, settings.MainText, settings.SubText);
    SetButtonClick(settings.Style, settings.OnClick);
}

void CommonButtonWidget::UpdateUI(StyleType style, std::string_view mainText, std::string_view subText)
{
    auto const look = LookOf(style);
    m_image->SetColour(StyleSheet::Colour(look.Background));
    m_image->SetOutline(look.HasOutline ? StyleSheet::Colour("raised") : Color::Clear());
    m_mainText->SetText(mainText);
    m_mainText->SetColour(StyleSheet::Colour(look.Text));
    m_subText->SetText(subText);
    m_subText->SetColour(m_mainText->Colour());
    m_subText->Node().SetActive(!IsEmptyOrWhiteSpace(subText));
    SetInteractable(TakesTaps(style));
}

void CommonButtonWidget::SetButtonClick(StyleType style, Callback<> onClick)
{
    m_button->SetOnClick(this, std::move(onClick));
    SetInteractable(TakesTaps(style));
}

bool CommonButtonWidget::Interactable() const
{
    return m_button->IsInteractable();
}

void CommonButtonWidget::SetInteractable(bool interactable)
{
    m_button->SetInteractable(interactable);
}

}
