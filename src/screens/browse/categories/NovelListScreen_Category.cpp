#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/categories/CategoryNovelsScreenUIParameter.h"
#include "screens/browse/categories/NovelCategoryAdapter.h"
#include "screens/browse/pages/NovelPageView.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

using Services::ContentService;

// The strip of categories over a page of free novels for each.
class CategoryNovelsScreen : public TopBarScene, public ISceneTransitionCallback
{
public:
    void OnSetup(UIParameter const&) override;
    void OnTransitionEnd() override { m_pageView->Show(); }

private:
    virtual NovelPageSource NovelsOf(ContentCategory) const;

    void SetUpPages();

    Ref<CategoryNovelPageView> m_pageView;
    Ref<NovelCategoryAdapter> m_categoryAdapter;
    ReactiveProperty<Category> m_currentCategory{Category::None}; // A tap on a tab sets it, a swipe does not.

    TRELLIS_DESCRIBE(CategoryNovelsScreen, m_pageView, m_categoryAdapter);
};

// The home screen leads here.
class NovelListScreen_Category final : public CategoryNovelsScreen
{
};

// The novels of every grade, which the page of a novel leads to.
class ContentNovelListSearchingCategoryScreen final : public CategoryNovelsScreen
{
    NovelPageSource NovelsOf(ContentCategory category) const override
    {
        return [category](int64_t cursor)
        { return App::Get<ContentService>()->GetContentNovelAll(cursor, category, CategoryNovelListViewPresenter::pageSize); };
    }
};

TRELLIS_COMPONENT(CategoryNovelsScreen);
TRELLIS_COMPONENT(NovelListScreen_Category);
TRELLIS_COMPONENT(ContentNovelListSearchingCategoryScreen);

void CategoryNovelsScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{
        .TitleText = "HOME_TEXT_NOVEL_CATEGORY",
        .RightButtons = {{Icon68Type::SEARCH, {this, [this] { ScreenUtility::ShowSearchScreen(Service()); }}}},
    });
    SetUpPages();
    m_currentCategory.Set(ParameterAs<CategoryNovelsScreenUIParameter>().SelectedCategory);
    m_currentCategory.Subscribe(
        this, [this](Category category) { m_pageView->ScrollTo(static_cast<int>(ToContentCategoryForTab(category))); });
    m_categoryAdapter->Setup(m_currentCategory, true);
}

NovelPageSource CategoryNovelsScreen::NovelsOf(ContentCategory category) const
{
    return [category](int64_t cursor)
    { return App::Get<ContentService>()->GetContentNovels(cursor, category, CategoryNovelListViewPresenter::pageSize, false); };
}

void CategoryNovelsScreen::SetUpPages()
{
    auto const emptyDataOf = [](int category)
    {
        auto const name = UIService::GetString(GetLocalKey(static_cast<ContentCategory>(category)));
        return EmptyData{EmptyDataIcon::QuestionMark, "HOME_TEXT_NOVEL_CATEGORY_EMPTY", {name}};
    };
    CategoryNovelPageViewParameter pages{
        .SourceOf = [this](int category) { return NovelsOf(static_cast<ContentCategory>(category)); },
        .EmptyDataOf = emptyDataOf,
        .OnUpdateTab = {this, [this](int category) { m_categoryAdapter->UpdateItems(ToCategory(static_cast<ContentCategory>(category))); }},
        .OnFailed = {this, [this] { LeaveUnloaded(); }},
    };
    for (auto const category : EnumValues<ContentCategory>())
    {
        if (category != ContentCategory::None)
            pages.Types.push_back(static_cast<int>(category));
    }
    m_pageView->OnSetup(std::move(pages));
}

}
