#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ContentEnums.h"
#include "ui/UIScene.h"

namespace Corvelle::UI
{
class UIPopup;
}

namespace Plumvine::Screens
{

class BottomNavigationView;
class CommonTopView;
class EventListView;
class NovelCategoryAdapter;
class NovelRankingVerticalListView;
class NovelRecentlyPublishedHorizontalListView;
class NovelRecentlyReadHorizontalListView;
class RecommendationLists;

// The home tab. It stays unseen until its lists are filled for the first time, and fills them again at every return.
class MainScreen final : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;

    // Asks whether to quit the app.
    void OnClose() override;

private:
    void OnShow() override;
    void OnHide() override { CloseToast(); }
    void OnDestroyed() override;

    void SetUpBars();
    void SetUpRecentlyRead();
    void SetUpRecentlyPublished();
    void SetUpCategories();
    void SetUpRanking();

    Task<> ShowAsync(CancellationToken whileShown);
    Task<> CheckHasEmail(CancellationToken whileShown);
    void GetRecommendNovels();
    void Reveal();
    void CloseToast();

    Ref<SceneObject> m_canvasGroup;
    Ref<CommonTopView> m_commonTopView;
    Ref<BottomNavigationView> m_bottomNavigationView;
    Ref<EventListView> m_eventView;
    Ref<NovelRecentlyReadHorizontalListView> m_recentlyReadNovelListView;
    Ref<NovelRecentlyPublishedHorizontalListView> m_recentlyPublishedNovelListView;
    Ref<NovelCategoryAdapter> m_categoryTabAdapter;
    Ref<NovelRankingVerticalListView> m_rankingNovelListView;
    Ref<RecommendationLists> m_recommendationLists;

    ReactiveProperty<Category> m_SelectedCategory{Category::None};
    Ref<UIPopup> m_toastPopup;

    TRELLIS_DESCRIBE(MainScreen, m_canvasGroup, m_commonTopView, m_bottomNavigationView, m_eventView, m_recentlyReadNovelListView,
        m_recentlyPublishedNovelListView, m_categoryTabAdapter, m_rankingNovelListView, m_recommendationLists);
};

}
