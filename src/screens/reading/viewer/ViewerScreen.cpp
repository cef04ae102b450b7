#include "app/services/CharacterService.h"
#include "app/services/ContentService.h"
#include "app/services/DyeingService.h"
#include "app/services/ReadingPlace.h"
#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "foundation/assets/IAssetMgr.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "foundation/tables/AppTableMgr.h"
#include "player/ending/EpisodeLastSceneCommand.h"
#include "player/ending/EpisodeLastSceneView.h"
#include "screens/common/Loading.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/reading/favorite/FavoriteNovelButtonGroupViewParameter.h"
#include "screens/reading/next/NextEpisodeScreenParameter.h"
#include "screens/reading/viewer/CommentView.h"
#include "screens/reading/viewer/ContinueButtonWidget.h"
#include "screens/reading/viewer/EpisodePlayerView.h"
#include "screens/reading/viewer/MenuWidget.h"
#include "screens/reading/viewer/NovelInformationView.h"
#include "screens/reading/viewer/ViewerScreenParameter.h"
#include "screens/reading/viewer/ViewerScreenPresenter.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"
#include "ui/controls/DefaultTabBarView.h"
#include "ui/controls/TabView.h"
#include "ui/dialogs/DialogPopupUtility.h"

namespace Plumvine::Screens
{

using namespace Episode;
using namespace Services;

// Plays one episode, once, and gives its place to the screen that follows it.
class ViewerScreen final : public TopBarScene, public ISceneTransitionCallback
{
public:
    void OnSetup(UIParameter const&) override;
    void OnTransitionEnd() override;
    void OnClose() override;

private:
    void OnShow() override;
    void OnHide() override;
    void OnDestroyed() override;

    ViewerScreenParameter const& Given() const { return ParameterAs<ViewerScreenParameter>(); }
    void SetUpTopBar();
    void SetUpPlayer();
    void SetUpTabs();

    Task<> ReadAsync();
    Task<bool> PlayAsync();
    Task<> AwaitPreloadAsync(Callback<float> progress, CancellationToken);
    Task<> RecordPlaceAsync();
    Task<> LeaveFullScreenAsync();
    void OnCommand(Ref<Command> const&);
    void UpdateContinueButton();
    Task<> LabelEndSceneAsync(Ref<EpisodeLastSceneCommand>);

    Ref<EpisodePlayerView> m_playerView;
    Ref<SceneObject> m_bottomGroup;
    Ref<MenuWidget> m_menuWidget;
    Ref<ContinueButtonWidget> m_continueButton;
    Ref<TabView> m_tabView;
    Ref<NovelInformationView> m_novelInformationView;
    Ref<CommentView> m_commentView;
    Ref<SceneObject> m_loading;
    Owned<ViewerScreenPresenter> m_presenter;
    Ref<ReadingPlace> m_place = App::Get<ReadingPlace>();
    Connection m_countdown;
    bool m_isCompleted = false; // The last episode of a finished novel.
    bool m_isPlayed = false;
    bool m_progressScreenMode = false;

    TRELLIS_DESCRIBE(ViewerScreen, m_playerView, m_bottomGroup, m_menuWidget, m_continueButton, m_tabView, m_novelInformationView,
        m_commentView, m_loading);
};

TRELLIS_COMPONENT(ViewerScreen);

namespace
{

void PauseMusic(bool isPaused)
{
    if (auto const sound = App::Get<SoundMgr>())
        sound->PauseBGM(isPaused);
}

}

void ViewerScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const& given = Given();
    m_isCompleted = given.Novel->IsCompleted && given.Episode->IsLastPart;
    m_presenter = MakePresenter<ViewerScreenPresenter>(App::Get<AppTableMgr>(), App::Get<ContentService>(), App::Get<DyeingService>(),
        App::Get<CharacterService>(), given.Novel, given.Episode,
        ViewerScreenPresenter::Start{given.PlayFromBeginning, given.RecordScriptId, given.RecordOrderId});
    SetUpTopBar();
    SetUpPlayer();
    SetUpTabs();
    SoftKeyboardOffset::ApplyHandler(&Node());
}

void ViewerScreen::SetUpTopBar()
{
    auto const createFavorite = [this](UIService&)
    {
        auto const view = Instantiate<UIBase>(viewInfoOf<FavoriteNovelButtonGroupView>.Path, &Node());
        view->OnSetup(FavoriteNovelButtonGroupViewParameter{Given().Novel->Id});
        return view;
    };
    m_topView->OnSetup(CommonTopViewUIParameter{
        .TitleText = Given().Episode->GetTitle(),
        .NeedLocalizeTitle = false,
        .BackButton = {.OnClick = {this, [this] { OnClose(); }}},
        .RightButtonGroupBuilder = createFavorite,
    });
}

void ViewerScreen::SetUpPlayer()
{
    m_playerView->OnSetup(EpisodePlayerViewParameter{
        .Title = Given().Episode->GetTitle(),
        .MainCamera = Camera::Main(),
        .AssetMgr = App::Get<AssetManagement::IAssetMgr>(),
        .SoundMgr = App::Get<SoundMgr>(),
    });
    auto const enterFullScreen = [this]
    {
        Const::PlayerPrefsKey::SetEpisodePlayType(true);
        Run(m_playerView->SetScreenModeAsync(true));
    };
    m_playerView->OnClickNormalScreenMode = {this, Const::PlayerPrefsKey::SetEpisodePlayType};
    m_menuWidget->Setup({this, enterFullScreen}, *m_playerView);
    m_menuWidget->SetOnLogViewClick(
        this, [this] { m_playerView->OpenLogView(m_presenter->EpisodeScriptProvider(), m_presenter->Registries().CharacterRegistry); });

    m_continueButton->Setup(m_isCompleted);
    m_continueButton->OnClick(this, [this] { m_playerView->Continue(); });
    m_playerView->CurrentCommand().Subscribe(this, [this](Ref<Command> const& command) { OnCommand(command); });
    m_playerView->AutoPlay().Subscribe(this, [this](bool) { UpdateContinueButton(); });
}

void ViewerScreen::SetUpTabs()
{
    // Auto play would end the episode, and this screen with it, under a comment that is half written or the question whether to delete one.
    auto const holdAutoPlay = [this]
    {
        if (m_playerView->AutoPlay().Value())
            m_playerView->IsPaused().Set(true);
    };
    m_novelInformationView->OnSetup(NovelInformationViewParameter{Given().Novel->Id});
    m_commentView->OnSetup(CommentViewParameter{Given().Episode->NovelId, Given().Episode->Id, {this, holdAutoPlay}});
    m_tabView->OnSetup(TabViewParameter{
        .Controller = std::make_shared<DefaultTabController>(2, 0),
        .TabBarBuilder = DefaultTabBarView::CreateTextTabBarBuilder({"NOVEL_TEXT_VERTICAL_INFORMATION", "NOVEL_TEXT_COMMENT"}, false),
        .ContentsBuilder = [this](UIService&) { return std::vector<Ref<UIBase>>{m_novelInformationView, m_commentView}; },
    });
}

void ViewerScreen::OnShow()
{
    m_playerView->Show();
    m_tabView->Show();
    m_playerView->IsFullScreenMode().Subscribe(WhileShown(),
        [this](bool isFullScreen)
        {
            m_topView->Node().SetActive(!isFullScreen);
            m_bottomGroup->SetActive(!isFullScreen);
        });
    PauseMusic(false);
}

void ViewerScreen::OnHide()
{
    PauseMusic(true);
    m_tabView->Hide();
    m_playerView->Hide();
}

void ViewerScreen::OnDestroyed()
{
    Platform::Get().SetSleepTimeout(Platform::systemSleepTimeout);
}

void ViewerScreen::OnTransitionEnd()
{
    if (std::exchange(m_isPlayed, true))
        return;
    m_loading->SetActive(false);
    Platform::Get().SetSleepTimeout(Platform::neverSleep);
    Run(ReadAsync());
}

void ViewerScreen::OnClose()
{
    if (m_progressScreenMode)
        return;
    if (m_playerView->IsFullScreenMode().Value())
        return Run(LeaveFullScreenAsync());
    if (auto const state = m_playerView->State(); state == EpisodePlayerViewState::Playing || state == EpisodePlayerViewState::Finished)
        Run(RecordPlaceAsync());
    Leave();
}

// Who comes back to an old place may have gone on from it on another device, and then that one's stays.
Task<> ViewerScreen::RecordPlaceAsync()
{
    if (m_place->HasAged())
        co_return co_await m_place->SendAsync();
    if (co_await m_presenter->CreateEpisodeRecord(m_playerView->CurrentScriptID(), m_playerView->CurrentOrderID()))
        m_place->Forget(Given().Episode->Id);
}

Task<> ViewerScreen::LeaveFullScreenAsync()
{
    auto const switching = Hold(m_progressScreenMode);
    co_await m_playerView->SetScreenModeAsync(false);
}

// The overlay ends with this screen at the latest, so leaving is all that a failure needs.
Task<> ViewerScreen::ReadAsync()
{
    Run(Loading::Run([this](auto progress, auto token) { return AwaitPreloadAsync(progress, token); }, DestroyToken()));
    if (!co_await PlayAsync())
        co_return Leave();

    m_place->Forget(Given().Episode->Id);
    m_playerView->CloseLogView();
    co_await m_playerView->SetScreenModeAsync(false);
    co_await WaitWhile([this] { return Service().CurrentScene().Get() != this || Service().IsSceneCovered(); }, DestroyToken());
    Service().ShowSceneUI<NextEpisodeScreen>({Given().Episode->NovelId, Given().Episode->Id}, {.Replace = true});
}

// False after a failure, of which a dialog has told.
Task<bool> ViewerScreen::PlayAsync()
{
    try
    {
        if (!co_await m_presenter->FetchEpisodeScripts(DestroyToken()))
            co_return false;
        Run(m_place->BeginAsync(Given().Novel->Id, Given().Episode->Id));
        co_await m_playerView->PlayAsync(m_presenter->Registries(), m_presenter->EpisodeScriptProvider(),
            m_presenter->EpisodeStartPosition(), Given().Novel->IsCompleted, DestroyToken());
        co_return true;
    }
    catch (std::exception const& error)
    {
        DestroyToken().ThrowIfCancelled();
        Log::Error("Episode {} could not be played: {}", Given().Episode->Id, error.what());
        Run(DialogPopupUtility::ShowNoticePopup(Service(), LocalKey("NOVEL_TEXT_EPISODE_PLAY_FAILED")));
        co_return false;
    }
}

Task<> ViewerScreen::AwaitPreloadAsync(Callback<float> progress, CancellationToken token)
{
    auto const preload = m_playerView->PreloadProgress();
    while (preload.Value() < 1)
    {
        progress(preload.Value());
        co_await Frame::Next(token);
    }
    progress(1);
    co_await m_playerView->SetScreenModeAsync(Const::PlayerPrefsKey::EpisodePlayType());
}

void ViewerScreen::OnCommand(Ref<Command> const& command)
{
    m_place->Keep(m_playerView->CurrentScriptID(), m_playerView->CurrentOrderID());
    auto const ending = command.As<EpisodeLastSceneCommand>();
    if (ending || (command && !m_playerView->IsLastCommand()))
        UpdateContinueButton();
    if (!ending)
        return;
    m_countdown.Disconnect();
    m_countdown = ending->ElapsedTimeRate().Subscribe(
        this, [this](float rate) { m_continueButton->LastAutoSceneButtonGroup().SetSliderValue(rate); });
    Run(LabelEndSceneAsync(ending));
}

void ViewerScreen::UpdateContinueButton()
{
    using enum ContinueButtonState;
    auto const isAuto = m_playerView->AutoPlay().Value();
    if (m_playerView->IsLastCommand())
        m_continueButton->SetState(isAuto ? LastAutoScene : LastScene);
    else
        m_continueButton->SetState(isAuto ? AutoPlay : Normal);
}

Task<> ViewerScreen::LabelEndSceneAsync(Ref<EpisodeLastSceneCommand> ending)
{
    co_await WaitUntil([ending] { return !!ending->SceneView(); }, DestroyToken());
    ending->SceneView()->SetupUI(Given().Episode->Title, GetString(m_isCompleted ? "NOVEL_TEXT_NEXT_FIN" : "NOVEL_TEXT_NEXT_CONTINUE"),
        UIService::GetString("NOVEL_TEXT_PROGRESS_IN"));
}

}
