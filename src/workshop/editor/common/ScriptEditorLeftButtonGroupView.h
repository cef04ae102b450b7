#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Plumvine::Workshop
{

struct ScriptEditorLeftButtonGroupViewParameter
{
    Callback<> OnClickInfo;
    Callback<> OnClickPlay;
};

UI_VIEW(ScriptEditorLeftButtonGroupView, ScriptEditorLeftButtonGroupViewParameter, "Screens/WorkShop/Common/LeftButtonGroup");

// The buttons for help and preview, for a bar that does not make its own.
class ScriptEditorLeftButtonGroupView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<Button> m_infoButton;
    Ref<Button> m_playButton;

    TRELLIS_DESCRIBE(ScriptEditorLeftButtonGroupView, m_infoButton, m_playButton)
};

}
