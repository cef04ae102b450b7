#pragma once

#include "engine/objects/Signal.h"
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
    Callback<int> OnCountEntered;
};

UI_VIEW(CountInputFieldView, CountInputFieldViewParameter, "Screens/WorkShop/NovelSetting/CountInputFieldView");

// A field for a whole number. An entry that is none, or lies outside the range, gives way to the former count.
class CountInputFieldView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    int Count() const { return m_count; }
    // Also outside the range. Nobody is told.
    void SetCount(int);

private:
    void OnEndEdit(std::string const& text);

    Ref<Text> m_prefixText;
    Ref<Text> m_postfixText;
    Ref<InputField> m_inputField;
    int m_count = 0;

    TRELLIS_DESCRIBE(CountInputFieldView, m_prefixText, m_postfixText, m_inputField);
};

}
