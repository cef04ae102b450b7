/*
 * Shows one novel to its author and passes taps on to the presenter, which holds the state and
 * runs the commands. Setup makes the presenter and wires the top bar and the list to it. Whenever
 * the page is shown it subscribes to the state and fetches, and Render draws the states that
 * arrive; a fetch that reports failure leaves the page.
 */
#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "screens/common/navigation/TopBarScene.h"
#include "workshop/novels/info/WorkshopEpisodeListView.h"
#include "workshop/novels/info/WorkshopNovelInfoScreenParameter.h"
#include "workshop/novels/info/WorkshopNovelInfoScreenPresenter.h"
#include "workshop/novels/info/WorkshopNovelInformationView.h"

namespace Plumvine::Workshop
{

// The author's page of one novel: its card, and its episodes with the newest first.
class WorkshopNovelInfoScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    Task<> FetchAsync();
    void SetUpEpisodes();
    void Render(WorkshopNovelInfoScreenState const&);

    Ref<WorkshopNovelInformationView> m_infoView;
    Ref<WorkshopEpisodeListView> m_episodesView;
    Ref<SceneObject> m_loading;
    Owned<WorkshopNovelInfoScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(WorkshopNovelInfoScreen, m_infoView, m_episodesView, m_loading);
};

TRELLIS_COMPONENT(WorkshopNovelInfoScreen);

void WorkshopNovelInfoScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const novelId = ParameterAs<WorkshopNovelInfoScreenParameter>().NovelId;
    // Made before the callbacks below are wired, since they all go through it.
    m_presenter = MakePresenter<WorkshopNovelInfoScreenPresenter>(this, App::Get<LocalStorage::LocalStorageMgr>(),
        App::Get<Services::AccountService>(), App::Get<Services::WorkshopService>(), novelId);

    m_topView->OnSetup(
        Screens::CommonTopViewUIParameter{.RightButtons = {{Icon68Type::OPTION, {this, [this] { m_presenter->OnNovelOptionPopup(); }}}}});
    m_infoView->OnSetup(WorkshopNovelInformationViewParameter{novelId});
    SetUpEpisodes();
}

void WorkshopNovelInfoScreen::SetUpEpisodes()
{
    WorkshopEpisodeListViewParameter list;
    list.OnClick = {this, [this](auto const& episode) { m_presenter->OnEdit(episode); }};
    list.OnClickRight = {this, [this](auto const& episode) { m_presenter->OnEpisodeOptionPopup(episode); }};
    list.OnCreate = {this, [this] { m_presenter->OnCreate(); }};
    // The list hands over a callback with the request, and the presenter receives it to report
    // that loading has ended.
    list.OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMore(std::move(onCompleted)); }};
    list.Empty = {.Icon = EmptyDataIcon::SpeechBalloon, .LocalKey = "WORKSHOP_TEXT_NO_EPISODE_EXIST"};
    m_episodesView->OnSetup(list);
}

void WorkshopNovelInfoScreen::OnShow()
{
    // Bound to the time the page is shown, so that showings do not pile up subscriptions. The
    // fetch that follows picks up what was changed on other screens.
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(FetchAsync());
}

Task<> WorkshopNovelInfoScreen::FetchAsync()
{
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

void WorkshopNovelInfoScreen::Render(WorkshopNovelInfoScreenState const& state)
{
    // Without content only the loading sign changes; title, card and list keep what they had.
    m_loading->SetActive(!state.Content);
    if (!state.Content)
        return;
    auto const& page = *state.Content;
    m_topView->SetTitle(page.Novel->Title);
    m_infoView->UpdateUI(page.Novel);
    // The count comes from the novel, since the items may be only those loaded so far.
    m_episodesView->UpdateListHeader(page.Novel->EpisodeCount, page.Novel->IsCompleted);
    m_episodesView->Adapter().SetItems(page.Items);
    m_episodesView->Adapter().SetBottomLoading(page.IsFetchingMore);
}

}
