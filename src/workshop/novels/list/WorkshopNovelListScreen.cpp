/*
 * Puts the author's novels on the workshop tab. OnSetup creates the presenter, the top bar, the
 * bottom navigation and the list, whose callbacks lead to the presenter or open the info screen.
 * Each showing subscribes to the presenter's state and fetches again, and Render carries every
 * state it receives into the list adapter.
 */
#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "workshop/novels/info/WorkshopNovelInfoScreenParameter.h"
#include "workshop/novels/list/WorkshopNovelListScreenParameter.h"
#include "workshop/novels/list/WorkshopNovelListScreenPresenter.h"
#include "workshop/novels/list/WorkshopNovelListView.h"

namespace Plumvine::Workshop
{

// The workshop tab: the author's own novels, the newest first.
class WorkshopNovelListScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    void SetUpList();
    void Render(WorkshopNovelListScreenState const&);

    Ref<Screens::BottomNavigationView> m_commonBottomView;
    Ref<WorkshopNovelListView> m_listView;
    Owned<WorkshopNovelListScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(WorkshopNovelListScreen, m_commonBottomView, m_listView);
};

TRELLIS_COMPONENT(WorkshopNovelListScreen);

void WorkshopNovelListScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    // The presenter belongs to the screen, not to one showing, so the novels read so far survive
    // while another scene is on top.
    m_presenter = MakePresenter<WorkshopNovelListScreenPresenter>(&Service(), App::Get<Services::WorkshopService>());

    auto const grade = App::Get<Services::AccountService>()->Account()->Grade;
    // The title is already localized here, with the name of the grade filled in, so the top view
    // must not look it up as a key again.
    m_topView->OnSetup(
        Screens::CommonTopViewUIParameter{.TitleText = GetString("WORKSHOP_MENU_TITLE_PARAM", GetName(grade)), .NeedLocalizeTitle = false});
    m_commonBottomView->OnSetup(Screens::BottomNavigationViewParameter{NavigationTabType::WORKSHOP});
    SetUpList();
}

void WorkshopNovelListScreen::SetUpList()
{
    WorkshopNovelListViewParameter list;
    // Only the id is handed over; the info screen loads the novel itself.
    list.OnClick = {this, [this](auto const& novel) { Service().ShowSceneUI<WorkshopNovelInfoScreen>({.NovelId = novel->Id}); }};
    list.OnClickRight = {this, [this](auto const& novel) { m_presenter->OnClickItemOption(novel); }};
    list.OnCreate = {this, [this] { Run(m_presenter->OnCreate()); }};
    // The completion callback travels on to the pager, which has to tell the list that the request
    // for more has ended.
    list.OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMore(std::move(onCompleted)); }};
    list.Empty = {.Icon = EmptyDataIcon::SpeechBalloon, .LocalKey = "WORKSHOP_TEXT_NO_NOVEL_EXIST"};
    m_listView->OnSetup(list);
}

void WorkshopNovelListScreen::OnShow()
{
    // The subscription is bound to the current showing, so a hidden screen is not rendered and a
    // second showing does not render twice. It precedes Fetch so that the changes made by the load
    // are seen.
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    m_presenter->Fetch();
}

void WorkshopNovelListScreen::Render(WorkshopNovelListScreenState const& state)
{
    // The screen is busy only while a first load has nothing to show. A reload leaves the present
    // list usable.
    SetBusy(state.Content.IsLoading() && !state.Content);
    if (!state.Content)
        return;
    // The items must be set before UpdateListHeader, which decides by their count whether the
    // guide is shown.
    m_listView->Adapter().SetItems(state.Content->Items);
    m_listView->Adapter().SetBottomLoading(state.Content->IsFetchingMore);
    m_listView->UpdateListHeader();
}

}
