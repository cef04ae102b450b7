/*
 * Keeps a typed number and its text field in step. The presenter holds the count and its limits,
 * and the view subscribes to the count to write it into the field. When editing ends, an entry
 * within the range becomes the new count, and any other is replaced by the count still held.
 */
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

CountInputFieldViewPresenter::CountInputFieldViewPresenter(int value, int minValue, int maxValue)
    : MinValue(minValue)
    , MaxValue(maxValue)
    , Count(std::clamp(value, minValue, maxValue))
{
}

void CountInputFieldView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<CountInputFieldViewParameter>();
    m_prefixText->Node().SetActive(!settings.PrefixLocalKey.empty());
    m_prefixText->SetKey(settings.PrefixLocalKey);
    m_postfixText->SetKey(settings.PostfixLocalKey);
    m_inputField->EndEdit.Connect(this, [this](auto const& text) { OnEndEdit(text); });
    m_presenter = MakePresenter<CountInputFieldViewPresenter>(settings.Value, settings.MinValue, settings.MaxValue);
    m_presenter->Count.Subscribe(this, [this](int) { ShowCount(); });
}

bool CountInputFieldView::IsInteractable() const
{
    return m_inputField->IsInteractable();
}

void CountInputFieldView::SetInteractable(bool isInteractable)
{
    m_inputField->SetInteractable(isInteractable);
}

void CountInputFieldView::ShowCount()
{
    // Writing without a notification keeps the field from reporting this text as a new entry.
    m_inputField->SetTextWithoutNotify(std::to_string(m_presenter->Count.Value()));
}

void CountInputFieldView::OnEndEdit(std::string const& text)
{
    auto const entry = ParseNumber<int>(text);
    // Both limits are allowed. In a range of 3 to 10, 7 is taken, 2 brings back the former count
    // with the under-value toast, and "abc" brings it back without a toast.
    if (entry && *entry >= m_presenter->MinValue && *entry <= m_presenter->MaxValue)
        return m_presenter->Count.Set(*entry);
    // The count has not changed, so its subscription does not fire and the field must be rewritten
    // here.
    ShowCount();
    if (!entry)
        return;
    auto const& settings = ParameterAs<CountInputFieldViewParameter>();
    auto const& key = *entry < m_presenter->MinValue ? settings.UnderValueMessageLocalKey : settings.OverValueMessageLocalKey;
    if (!key.empty())
        Service().ShowToast(GetString(key));
}

}
