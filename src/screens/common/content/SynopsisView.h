#pragma once

#include "engine/tasks/Task.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct SynopsisViewParameter
{
};

UI_VIEW(SynopsisView, SynopsisViewParameter, "Screens/Common/SynopsisView");

// Two lines of a synopsis; a tap unfolds the rest, if there is any.
class SynopsisView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void SetSynopsis(std::string_view);

private:
    void OnRectChanged() override { Run(ShowArrowIfCutAsync()); }
    void SetUnfolded(bool);
    Task<> ShowArrowIfCutAsync();

    Ref<Toggle> m_toggle;
    Ref<SceneObject> m_toggleIcon;
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(SynopsisView, m_toggle, m_toggleIcon, m_text)
};

}
