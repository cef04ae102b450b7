#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Plumvine::Screens
{

class WeightedInputLimit;

// One of the reasons for a report.
class ReportToggleItem : public Component
{
public:
    virtual void Init(int index, std::string textKey, bool isOn);

    // The number by which the server knows the reason.
    int MyIndex() const { return m_index; }
    Toggle& MyToggle() const;

private:
    Ref<Toggle> m_toggle;
    Ref<Text> m_nameText;
    int m_index = 0;

    TRELLIS_DESCRIBE(ReportToggleItem, m_toggle, m_nameText);
};

// The reason that the reader puts into words. Typing selects it.
class ReportToggleItemEtc final : public ReportToggleItem
{
public:
    static constexpr int REPORT_REASON_LENGTH = 100;

    void Init(int index, std::string textKey, bool isOn) override;

    std::string InputFieldText() const;
    void ResetInputText();

private:
    Ref<InputField> m_inputField;
    Ref<WeightedInputLimit> m_limit;

    TRELLIS_DESCRIBE(ReportToggleItemEtc, m_inputField, m_limit);
};

}
