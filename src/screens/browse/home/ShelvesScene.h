#pragma once

#include "app/SceneRefresh.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ContentEnums.h"
#include "models/novels/RecommendContent.h"
#include "screens/browse/banners/EventListView.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

class BottomNavigationView;
class CommonTopView;
class NovelListView;
class RecommendationLists;

// What the home and the premium tab have in common: banners, the shelves of read and of new novels, one list of their own, and
// recommendations. It fills its lists again at every return.
class ShelvesScene : public UIScene, public IUIControlHandler, public IIncompleteScene
{
protected:
    struct Shelves
    {
        NovelGradeType Grade = NovelGradeType::FREE;
        EventBannerType Banners = EventBannerType::MAIN;
        LocalKey RecentlyReadTitle;
        LocalKey RecentlyPublishedTitle;
        int RecentlyPublishedPageSize = 0;
    };

    void SetUpShelves(Shelves);

    Ref<CommonTopView> m_commonTopView;
    Ref<BottomNavigationView> m_bottomNavigationView;

private:
    virtual NovelListView& OwnList() const = 0;
    virtual Task<> OnListsFetchedAsync(CancellationToken /*whileShown*/) { co_return; }

    void OnShow() final;
    bool IsIncomplete() const final;
    void SetUpRecentlyRead();
    void SetUpRecentlyPublished();
    void ShowRecentlyPublishedScreen();
    Task<> ShowAsync(CancellationToken whileShown);
    void GetRecommendNovels();

    Ref<EventListView> m_eventView;
    Ref<NovelListView> m_recentlyReadNovelListView;
    Ref<NovelListView> m_recentlyPublishedNovelListView;
    Ref<RecommendationLists> m_recommendationLists;
    Shelves m_shelves;
    std::optional<List<RecommendContent>> m_recommendations;

    TRELLIS_DESCRIBE(ShelvesScene, m_commonTopView, m_bottomNavigationView, m_eventView, m_recentlyReadNovelListView,
        m_recentlyPublishedNovelListView, m_recommendationLists);
};

}
