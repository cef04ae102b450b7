#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/UIBase.h"
#include "workshop/editor/pickers/EpisodeScriptBGSelectCheckbox.h"

namespace Plumvine
{

namespace
{

class PickersPage final : public UIBase
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        m_checkbox->Bind("인물 남기기", true, {this, [this](bool isOn) { m_report->SetText(isOn ? "ticked" : "cleared"); }});
    }

private:
    Ref<Workshop::EpisodeScriptBGSelectCheckbox> m_checkbox;
    Ref<Text> m_report;

    TRELLIS_DESCRIBE(PickersPage, m_checkbox, m_report)
};

TRELLIS_COMPONENT(PickersPage);

}

}
