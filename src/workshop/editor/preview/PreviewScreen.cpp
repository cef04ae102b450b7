#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/drawing/Camera.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "foundation/assets/IAssetMgr.h"
#include "player/commands/WaitInputCommand.h"
#include "screens/common/Loading.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/reading/viewer/EpisodePlayerView.h"
#include "screens/reading/viewer/MenuWidget.h"
#include "workshop/editor/preview/PreviewScreenParameter.h"

namespace Plumvine::Workshop
{

using namespace Screens;

// Plays the lines that the author is editing, in the readers' player.
class PreviewScreen final : public TopBarScene, public ISceneTransitionCallback
{
public:
    void OnSetup(UIParameter const&) override;
    void OnTransitionEnd() override;
    void OnClose() override;

private:
    void OnShow() override { m_playerView->Show(); }
    void OnHide() override { m_playerView->Hide(); }
    PreviewScreenParameter const& Preview() const { return ParameterAs<PreviewScreenParameter>(); }
    void FollowPlayer();
    void LocalizeContinueButtonText(bool autoPlay) { m_continueButtonText->SetKey(autoPlay ? "NOVEL_TEXT_AUTO" : "NOVEL_TEXT_NEXT"); }

    Task<> PlayAsync();
    Task<> RetryEpidode();
    Task<> WaitForPreloadAsync(Callback<float> progress, CancellationToken);
    void ShowEnd();

    Ref<EpisodePlayerView> m_playerView;
    std::vector<Ref<SceneObject>> m_windowedParts;
    Ref<MenuWidget> m_menuWidget;
    Ref<Button> m_continueButton;
    Ref<Text> m_continueButtonText;
    Ref<Button> m_replayButton;
    Ref<Button> m_exitButton;
    bool m_isPlayed = false;
    bool m_hasPlayEnded = false;

    TRELLIS_DESCRIBE(
        PreviewScreen, m_playerView, m_windowedParts, m_menuWidget, m_continueButton, m_continueButtonText, m_replayButton, m_exitButton)
};

TRELLIS_COMPONENT(PreviewScreen);

void PreviewScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = Preview().Title, .NeedLocalizeTitle = false});
    m_playerView->OnSetup(EpisodePlayerViewParameter{
        .MainCamera = Camera::Main(),
        .AssetMgr = App::Get<AssetManagement::IAssetMgr>(),
        .SoundMgr = App::Get<SoundMgr>(),
    });

    m_menuWidget->Setup({this, [this] { Run(m_playerView->SetScreenModeAsync(true)); }}, *m_playerView);
    m_menuWidget->SetOnLogViewClick(
        this, [this] { m_playerView->OpenLogView(Preview().EpisodeScriptProvider, Preview().Registries.CharacterRegistry); });
    m_continueButton->OnClick(this, [this] { m_playerView->Continue(); });
    m_replayButton->OnClick(this, [this] { Run(RetryEpidode()); });
    m_exitButton->OnClick(this, [this] { OnClose(); });
    FollowPlayer();
}

void PreviewScreen::FollowPlayer()
{
    m_playerView->AutoPlay().Subscribe(this,
        [this](bool autoPlay)
        {
            m_continueButton->SetInteractable(!autoPlay);
            LocalizeContinueButtonText(autoPlay);
        });
    m_playerView->Progress().Subscribe(this,
        [this](float progress)
        {
            m_continueButton->Node().SetActive(progress < 1);
            m_replayButton->Node().SetActive(progress >= 1);
            m_exitButton->Node().SetActive(progress >= 1);
        });
    m_playerView->CurrentCommand().Subscribe(this,
        [this](Ref<Episode::Command> const& command)
        {
            if (command.As<Episode::WaitInputCommand>() && m_playerView->IsLastCommand())
                ShowEnd();
        });
    m_playerView->IsFullScreenMode().Subscribe(this,
        [this](bool isFullScreen)
        {
            for (auto const& part : m_windowedParts)
                part->SetActive(!isFullScreen);
        });
}

void PreviewScreen::OnTransitionEnd()
{
    if (std::exchange(m_isPlayed, true))
        return;
    Run(PlayAsync());
    if (m_playerView->PreloadProgress().Value() < 1)
        Run(Loading::Run([this](auto progress, auto token) { return WaitForPreloadAsync(progress, token); }, DestroyToken()));
}

void PreviewScreen::OnClose()
{
    if (m_playerView->IsFullScreenMode().Value())
        Run(m_playerView->SetScreenModeAsync(false));
    else
        Leave();
}

Task<> PreviewScreen::PlayAsync()
{
    Finally const noteEnd([this] { m_hasPlayEnded = true; });
    co_await m_playerView->PlayAsync(Preview().Registries, Preview().EpisodeScriptProvider, Preview().StartPosition, {}, DestroyToken());
    ShowEnd();
}

Task<> PreviewScreen::RetryEpidode()
{
    co_await m_playerView->StartPlayAsyncInternal(Preview().EpisodeScriptProvider, Preview().StartPosition, {}, DestroyToken());
    ShowEnd();
}

// A play that fails while it loads never reports that it has loaded everything.
Task<> PreviewScreen::WaitForPreloadAsync(Callback<float> progress, CancellationToken token)
{
    while (!m_hasPlayEnded && m_playerView->PreloadProgress().Value() < 1)
    {
        progress(m_playerView->PreloadProgress().Value());
        co_await Frame::Next(token);
    }
    progress(1);
}

void PreviewScreen::ShowEnd()
{
    m_playerView->AutoPlay().Set(false);
    Run(m_playerView->SetScreenModeAsync(false));
}

}
