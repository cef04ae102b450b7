#include "workshop/novels/selling/CountInputFieldView.h"

#include "engine/base/Ascii.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/UIService.h"

#include <algorithm>

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CountInputFieldView);

void CountInputFieldView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<CountInputFieldViewParameter>();
    m_prefixText->Node().SetActive(!settings.PrefixLocalKey.empty());
    m_prefixText->SetKey(settings.PrefixLocalKey);
    m_postfixText->SetKey(settings.PostfixLocalKey);
    m_inputField->EndEdit.Connect(this, [this](auto const& text) { OnEndEdit(text); });
    SetCount(std::clamp(settings.Value, settings.MinValue, settings.MaxValue));
}

void CountInputFieldView::SetCount(int count)
{
    m_count = count;
    m_inputField->SetTextWithoutNotify(std::to_string(count));
}

void CountInputFieldView::OnEndEdit(std::string const& text)
{
    auto const& settings = ParameterAs<CountInputFieldViewParameter>();
    auto const entry = ParseNumber<int>(text);
    if (entry && *entry >= settings.MinValue && *entry <= settings.MaxValue)
    {
        SetCount(*entry);
        settings.OnCountEntered(*entry);
        return;
    }
    SetCount(m_count);
    if (!entry)
        return;
    if (auto const& key = *entry < settings.MinValue ? settings.UnderValueMessageLocalKey : settings.OverValueMessageLocalKey; !key.empty())
        Service().ShowToast(GetString(key));
}

}
