#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "ui/UIBase.h"

namespace Plumvine::Workshop
{

struct CountInputFieldViewParameter
{
    int Value = 0;
    int MinValue = 0;
    int MaxValue = 0;
    // The texts before and behind the field, and the toasts for an entry outside the range. An empty key shows nothing.
    std::string PrefixLocalKey;
    std::string PostfixLocalKey;
    std::string UnderValueMessageLocalKey;
    std::string OverValueMessageLocalKey;
};

UI_VIEW(CountInputFieldView, CountInputFieldViewParameter, "Screens/WorkShop/NovelSetting/CountInputFieldView");

class CountInputFieldViewPresenter final : public Object
{
public:
    CountInputFieldViewPresenter(int value, int minValue, int maxValue);

    int const MinValue;
    int const MaxValue;
    ReactiveProperty<int> Count; // Only what is typed is held to the range.
};

// A field for a whole number. An entry that is none, or lies outside the range, gives way to the former count.
class CountInputFieldView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    Ref<CountInputFieldViewPresenter> Presenter() const { return m_presenter; }

    bool IsInteractable() const;
    void SetInteractable(bool);

private:
    void ShowCount();
    void OnEndEdit(std::string const& text);

    Ref<Text> m_prefixText;
    Ref<Text> m_postfixText;
    Ref<InputField> m_inputField;
    Owned<CountInputFieldViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(CountInputFieldView, m_prefixText, m_postfixText, m_inputField);
};

}
