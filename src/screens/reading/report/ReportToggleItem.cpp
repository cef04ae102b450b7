#include "screens/reading/report/ReportToggleItem.h"

#include "engine/controls/InputField.h"
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/inputs/WeightedInputLimit.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ReportToggleItem);
TRELLIS_COMPONENT(ReportToggleItemEtc);

void ReportToggleItem::Init(int index, std::string textKey, bool isOn)
{
    m_index = index;
    m_nameText->SetKey(std::move(textKey));
    m_toggle->SetOn(isOn);
}

Toggle& ReportToggleItem::MyToggle() const
{
    return *m_toggle;
}

void ReportToggleItemEtc::Init(int index, std::string textKey, bool isOn)
{
    ReportToggleItem::Init(index, std::move(textKey), isOn);
    m_limit->Setup(*m_inputField, REPORT_REASON_LENGTH);
    m_inputField->TextShown.Connect(this, [this] { MyToggle().SetOn(true); });
}

std::string ReportToggleItemEtc::InputFieldText() const
{
    return m_inputField->GetText();
}

void ReportToggleItemEtc::ResetInputText()
{
    m_inputField->SetText("");
}

}
