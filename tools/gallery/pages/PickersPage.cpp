/*
 * Sets up three workshop widgets on one page and reports input in a shared text. The checkbox and
 * the two buttons write a word for what was done, each replacing the last. The previewer reports
 * nothing and only gets a canvas size and a background.
 */
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "ui/UIBase.h"
#include "workshop/editor/common/EpisodeScriptPreviewer.h"
#include "workshop/editor/common/ScriptEditorLeftButtonGroupView.h"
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
        // The two callbacks are told apart by position alone: help first, then preview.
        m_buttonGroup->OnSetup(Workshop::ScriptEditorLeftButtonGroupViewParameter{
            {this, [this] { m_report->SetText("help"); }}, {this, [this] { m_report->SetText("preview"); }}});
        // A canvas of 16 to 9, as 480 / 16 and 270 / 9 are both 30.
        m_previewer->SetCanvasSize({480, 270});
        // The colour is looked up by name, so it follows the style sheet.
        m_previewer->SetBackground(StyleSheet::Colour("cyan"), {});
    }

private:
    Ref<Workshop::EpisodeScriptBGSelectCheckbox> m_checkbox;
    Ref<Workshop::ScriptEditorLeftButtonGroupView> m_buttonGroup;
    Ref<Workshop::EpisodeScriptPreviewer> m_previewer;
    Ref<Text> m_report;

    TRELLIS_DESCRIBE(PickersPage, m_checkbox, m_buttonGroup, m_previewer, m_report)
};

TRELLIS_COMPONENT(PickersPage);

}

}
