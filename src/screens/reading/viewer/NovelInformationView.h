#pragma once

#include "engine/tasks/Task.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{
class ViewGroups;
}

namespace Plumvine::Screens
{

class NovelSummary;

struct NovelInformationViewParameter
{
    int64_t NovelId = 0;
};

UI_VIEW(NovelInformationView, NovelInformationViewParameter, "Screens/Viewer/NovelInformationView");

// The viewer's first tab. It fetches the novel once, or at each Show until that has succeeded.
class NovelInformationView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override { Run(Fetch()); }
    Task<> Fetch();

    Ref<ViewGroups> m_groups;
    Ref<NovelSummary> m_summary;
    Ref<Text> m_viewCountText;
    Ref<Text> m_ratingText;
    bool m_isFetching = false;

    TRELLIS_DESCRIBE(NovelInformationView, m_groups, m_summary, m_viewCountText, m_ratingText);
};

}
