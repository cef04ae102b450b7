/*
 * Declares the novel information tab, its parameter and the presenter types it shares with other
 * tabs through templates.
 */
#pragma once

#include "models/novels/ContentNovelModel.h"
#include "screens/reading/viewer/ViewerTabPresenter.h"
#include "ui/UIBase.h"
#include "ui/kit/ViewGroups.h"

namespace Plumvine::Screens
{

class NovelSummary;

struct NovelInformationViewParameter
{
    int64_t NovelId = 0;
};

UI_VIEW(NovelInformationView, NovelInformationViewParameter, "Screens/Viewer/NovelInformationView");

using NovelInformationViewState = ViewerTabState<ContentNovelModel>;
using NovelInformationViewPresenter = ViewerTabPresenter<ContentNovelModel>;

// The viewer's first tab. It fetches the novel once, or at each Show until that has succeeded.
class NovelInformationView final : public UIBase
{
public:
    // Creates the presenter from the parameter, so it has to run before the first OnShow, which
    // uses the presenter unchecked.
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    // Called for each state while the view is shown, also for those without content.
    void Render(NovelInformationViewState const&);

    Ref<ViewGroups> m_groups;
    Ref<NovelSummary> m_summary;
    Ref<Text> m_viewCountText;
    Ref<Text> m_ratingText;
    // Owned by the view and kept between shows, so content already fetched can be shown again.
    Owned<NovelInformationViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(NovelInformationView, m_groups, m_summary, m_viewCountText, m_ratingText);
};

}
