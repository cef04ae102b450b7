#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/Pager.h"
#include "screens/browse/library/LibraryScreenPresenter.h"
#include "screens/browse/library/LibraryScreenTabView.h"
#include "screens/browse/library/TicketHistoryView.h"
#include "screens/browse/lists/NovelListViewParameter.h"
#include "screens/browse/pages/NovelPageListView.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "ui/controls/TabContentView.h"

namespace Plumvine::Screens
{

using LibraryScreenAdapter = Pager;

class NovelListScreen_Library final : public TopBarScene, public ISceneTransitionCallback
{
public:
    void OnSetup(UIParameter const&) override;
    void OnTransitionEnd() override;

private:
    static constexpr int ticketPage = 2;

    void SetUpList(LibraryNovelListView&, LibraryType, std::string emptyKey, ReadingServices const&);
    void SetUpPager();
    void OnPageInView(int page);
    Task<> FetchAsync(Ref<LibraryScreenPresenter>);

    Ref<BottomNavigationView> m_commonBottomView;
    Ref<LibraryScreenTabView> m_tabView;
    Ref<LibraryNovelListView> m_recentReadNovelList;
    Ref<LibraryNovelListView> m_favoriteNovelList;
    Ref<TicketHistoryView> m_ticketHistory;
    Ref<LibraryScreenAdapter> m_screenAdapter;
    std::vector<Owned<LibraryScreenPresenter>> m_presenters;
    std::vector<Ref<UIBase>> m_pages;
    ReactiveProperty<int> m_selectedIndex{0}; // A tap on a tab sets it, a swipe does not.
    int m_pageInView = 0;

    TRELLIS_DESCRIBE(NovelListScreen_Library, m_commonBottomView, m_tabView, m_recentReadNovelList, m_favoriteNovelList, m_ticketHistory,
        m_screenAdapter);
};

TRELLIS_COMPONENT(NovelListScreen_Library);

void NovelListScreen_Library::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{
        .TitleText = "LIBRARY_MENU_TITLE",
        .RightButtons = {{Icon68Type::SEARCH, {this, [this] { ScreenUtility::ShowSearchScreen(Service()); }}}},
    });
    m_commonBottomView->OnSetup(BottomNavigationViewParameter{NavigationTabType::LIBRARY});

    auto const services = ReadingServices::FromRegistry(&Service());
    SetUpList(*m_recentReadNovelList, LibraryType::RECORDED, "LIBRARY_TEXT_NO_EPISODE_EXIST", services);
    SetUpList(*m_favoriteNovelList, LibraryType::FAVORITE, "LIBRARY_TEXT_PREFERENCE_NOVEL_EMPTY", services);
    LibraryScreenTabViewParameter tabs{.Index = &m_selectedIndex};
    if (services.ServerSetting.TicketUseMethod == TicketUseMethod::Individual)
    {
        m_ticketHistory->OnSetup(TicketHistoryViewParameter{{this, [this] { LeaveUnloaded(); }}});
        m_pages.emplace_back(m_ticketHistory);
    }
    else
    {
        tabs.ExcludeIndexes = {ticketPage};
    }
    m_tabView->OnSetup(std::move(tabs));
    SetUpPager();
}

void NovelListScreen_Library::SetUpList(LibraryNovelListView& list, LibraryType type, std::string emptyKey, ReadingServices const& services)
{
    NovelListViewParameter parameter{.PlayButtonParam = {.IsActive = type == LibraryType::RECORDED}};
    parameter.Presenter = m_presenters.emplace_back(MakePresenter<LibraryScreenPresenter>(services, type)).Get();
    parameter.Empty = EmptyData{EmptyDataIcon::QuestionMark, std::move(emptyKey)};
    list.OnSetup(std::move(parameter));
    m_pages.emplace_back(&list);
}

void NovelListScreen_Library::SetUpPager()
{
    m_screenAdapter->RowCreated.Connect(this, [this](ViewsHolder& page)
        { page.Root().Find<TabContentView>()->OnSetup(TabContentViewParameter{m_pages.at(static_cast<size_t>(page.ItemIndex()))}); });
    m_screenAdapter->PositionChanged.Connect(this,
        [this](double)
        {
            if (auto const* const page = m_screenAdapter->RowNearest(); page && page->ItemIndex() != m_pageInView)
                OnPageInView(page->ItemIndex());
        });
    m_screenAdapter->ResetItems(static_cast<int>(m_pages.size()));
    m_selectedIndex.Subscribe(this,
        [this](int page)
        {
            m_screenAdapter->StopMovement();
            m_screenAdapter->ScrollTo(page);
        });
}

void NovelListScreen_Library::OnPageInView(int page)
{
    m_pageInView = page;
    m_tabView->OnUpdateView(page);
    if (page == ticketPage)
        m_ticketHistory->Show();
    else
        Run(FetchAsync(m_presenters.at(static_cast<size_t>(page)).Get()));
}

void NovelListScreen_Library::OnTransitionEnd()
{
    for (auto const& presenter : m_presenters)
        Run(FetchAsync(presenter.Get()));
    if (m_pageInView == ticketPage)
        m_ticketHistory->Reload();
}

Task<> NovelListScreen_Library::FetchAsync(Ref<LibraryScreenPresenter> presenter)
{
    co_await presenter->Fetch();
    if (presenter->HasInitializationFailed())
        LeaveUnloaded();
}

}
