#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ContentEnums.h"
#include "screens/browse/home/ShelvesScene.h"

namespace Corvelle::UI
{
class UIPopup;
}

namespace Plumvine::Screens
{

class NovelCategoryAdapter;
class NovelRankingVerticalListView;

// The home tab.
class MainScreen final : public ShelvesScene
{
public:
    void OnSetup(UIParameter const&) override;

    // Asks whether to quit the app.
    void OnClose() override;

private:
    void OnHide() override { CloseToast(); }
    void OnDestroyed() override;
    NovelListView& OwnList() const override;
    Task<> OnListsFetchedAsync(CancellationToken whileShown) override { return CheckHasEmail(std::move(whileShown)); }

    void SetUpBars();
    void SetUpCategories();
    void SetUpRanking();

    Task<> CheckHasEmail(CancellationToken whileShown);
    float HeightBelowToast() const;
    void CloseToast();

    Ref<NovelCategoryAdapter> m_categoryTabAdapter;
    Ref<NovelRankingVerticalListView> m_rankingNovelListView;

    ReactiveProperty<Category> m_SelectedCategory{Category::None};
    Ref<UIPopup> m_toastPopup;

    TRELLIS_DESCRIBE(MainScreen, m_categoryTabAdapter, m_rankingNovelListView);
};

}
