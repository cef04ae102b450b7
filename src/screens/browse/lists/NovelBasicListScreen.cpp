/*
 * Sets up a top bar and a novel list from one parameter, loads the list on every show, and leaves
 * the scene if the load brought nothing to show. The classes for recent novels, hashtags and
 * writers inherit all of this unchanged and differ only as types.
 */
#include "screens/browse/lists/NovelBasicListScreen.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/browse/lists/NovelListView.h"
#include "screens/common/navigation/CommonTopView.h"

namespace Plumvine::Screens
{

// The stack keeps one scene of each class, so each of these lists needs its own.
class RecentlyPublishedNovelListScreen final : public NovelBasicListScreen
{
};

class ContentNovelListSearchingHashtagScreen final : public NovelBasicListScreen
{
};

class ContentNovelListSearchingWriterScreen final : public NovelBasicListScreen
{
};

TRELLIS_COMPONENT(NovelBasicListScreen);
TRELLIS_COMPONENT(RecentlyPublishedNovelListScreen);
TRELLIS_COMPONENT(ContentNovelListSearchingHashtagScreen);
TRELLIS_COMPONENT(ContentNovelListSearchingWriterScreen);

void NovelBasicListScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    auto const& screen = ParameterAs<NovelListScreenUIParameter>();
    m_commonTopView->OnSetup(CommonTopViewUIParameter{
        .TitleText = screen.TitleText,
        .BackButton = {.OnClick = {this, [this] { OnClose(); }}},
    });
    m_listView->OnSetup(screen.ListViewParam);
}

void NovelBasicListScreen::OnShow()
{
    Run(FetchAsync());
}

Task<> NovelBasicListScreen::FetchAsync()
{
    co_await m_listView->FetchAsync();
    // The fetch ends normally even when it failed, so the outcome must be asked for. It is asked
    // after the await because HasInitializationFailed is false while anything is loading.
    if (m_listView->HasInitializationFailed())
        LeaveUnloaded();
}

}
