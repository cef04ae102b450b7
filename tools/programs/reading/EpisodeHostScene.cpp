/*
 * Plays one episode from its beginning in a scene of its own. OnSetup wires the player, the menu
 * and the buttons, then starts PlayAsync, which fetches the novel, the episode and its scripts,
 * creates the presenter and plays to the end. Meanwhile the player's commands pass through
 * LabelEndSceneAsync, which fills in the texts of the closing scene. That needs the presenter, so
 * PlayAsync stores it before playing starts.
 */
#include "tools/programs/reading/EpisodeHostScene.h"

#include "app/services/CharacterService.h"
#include "app/services/ContentService.h"
#include "app/services/DyeingService.h"
#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/drawing/Camera.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "foundation/assets/IAssetMgr.h"
#include "foundation/tables/AppTableMgr.h"
#include "player/ending/EpisodeLastSceneCommand.h"
#include "player/ending/EpisodeLastSceneView.h"
#include "screens/reading/viewer/EpisodePlayerView.h"
#include "screens/reading/viewer/MenuWidget.h"
#include "screens/reading/viewer/ViewerScreenPresenter.h"
#include "ui/UIService.h"

#include <stdexcept>

namespace Plumvine::Screens
{

using namespace Episode;
using namespace Services;

TRELLIS_COMPONENT(EpisodeHostScene);

void EpisodeHostScene::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_playerView->OnSetup(EpisodePlayerViewParameter{
        .MainCamera = Camera::Main(),
        .AssetMgr = App::Get<AssetManagement::IAssetMgr>(),
        .SoundMgr = App::Get<SoundMgr>(),
    });
    // Subscribed before PlayAsync starts, so that no command of the episode is missed.
    m_playerView->CurrentCommand().Subscribe(this, [this](Ref<Command> const& command) { Run(LabelEndSceneAsync(command)); });
    m_playerView->IsFullScreenMode().Subscribe(this,
        [this](bool isFullScreen)
        {
            m_topBar->SetActive(!isFullScreen);
            m_bottomGroup->SetActive(!isFullScreen);
        });

    m_menuWidget->Setup({this, [this] { Run(m_playerView->SetScreenModeAsync(true)); }}, *m_playerView);
    m_continueButton->OnClick(this, [this] { m_playerView->Continue(); });
    Run(PlayAsync(ParameterAs<EpisodeHostParameter>()));
}

void EpisodeHostScene::OnShow()
{
    m_playerView->Show();
}

void EpisodeHostScene::OnHide()
{
    m_playerView->Hide();
}

// A close in full screen only ends that mode, which brings the bars back; a close outside it
// leaves the scene.
void EpisodeHostScene::OnClose()
{
    if (m_playerView->IsFullScreenMode().Value())
        Run(m_playerView->SetScreenModeAsync(false));
    else
        Leave();
}

// Takes its parameter by value, as the coroutine still reads it after its first wait.
Task<> EpisodeHostScene::PlayAsync(EpisodeHostParameter wanted)
{
    auto const content = App::Get<ContentService>();
    auto const novel = co_await content->GetContentNovel(wanted.NovelId, false);
    auto const episode = co_await content->GetContentEpisode(wanted.NovelId, wanted.EpisodeId);
    if (!novel.IsOk() || !episode.IsOk())
        throw std::runtime_error("there is no such episode");

    m_presenter = MakePresenter<ViewerScreenPresenter>(App::Get<AppTableMgr>(), content, App::Get<DyeingService>(),
        App::Get<CharacterService>(), novel.Value(), episode.Value(), ViewerScreenPresenter::Start{.PlayFromBeginning = true});
    // The title and the registries are read only after this has succeeded.
    if (!co_await m_presenter->FetchEpisodeScripts(DestroyToken()))
        throw std::runtime_error("the episode could not be fetched");

    auto const& provider = m_presenter->EpisodeScriptProvider();
    m_titleText->SetText(provider.EpisodeTitle());
    m_playerView->SetTitle(provider.EpisodeTitle());
    m_menuWidget->SetOnLogViewClick(
        this, [this] { m_playerView->OpenLogView(m_presenter->EpisodeScriptProvider(), m_presenter->Registries().Characters); });

    // This resumes when the playing has ended. The log may still be open and the screen full then,
    // so both are undone.
    co_await m_playerView->PlayAsync(m_presenter->Registries(), provider, 0, novel.Value()->IsCompleted, DestroyToken());
    m_playerView->CloseLogView();
    co_await m_playerView->SetScreenModeAsync(false);
}

Task<> EpisodeHostScene::LabelEndSceneAsync(Ref<Command> command)
{
    auto const ending = command.As<EpisodeLastSceneCommand>();
    if (!ending)
        co_return;
    // The view may not exist yet when the command is announced, so the texts wait for it.
    co_await WaitUntil([ending] { return !!ending->SceneView(); }, DestroyToken());

    // Both must hold: the last part of a novel that is not completed gets the continue text, as
    // does an earlier part of a completed one.
    auto const isLast = m_presenter->Novel()->IsCompleted && m_presenter->Episode()->IsLastPart;
    ending->SceneView()->SetupUI(m_presenter->Episode()->Title,
        UIService::GetString(isLast ? "NOVEL_TEXT_NEXT_FIN" : "NOVEL_TEXT_NEXT_CONTINUE"), UIService::GetString("NOVEL_TEXT_PROGRESS_IN"));
}

}
