/*
 * Builds the stage from its layout and fits the camera, the canvas and the black bars to the
 * screen. SetupAsync replaces an earlier stage and publishes the engine only at its end. Fit runs
 * then, on a change of mode and on a change of the screen, and does nothing while there is no
 * engine.
 */
#include "player/StageHost.h"

#include "core/App.h"
#include "core/extensions/UIUtility.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "foundation/settings/ServerConfiguration.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/CameraManager.h"
#include "player/stage/StageRegistries.h"
#include "player/stage/UIManager.h"

#include <algorithm>

namespace Plumvine::Episode
{

namespace
{

constexpr Vec2 halfStage{9.6f, 5.4f};
constexpr float lowestAspect = 4.0f / 3;
constexpr Vec3 cameraPosition{0, 0, -10};

}

StageHost::StageHost()
{
    Run(m_clock->RunAsync());
    Platform::Get().ScreenChanged.Connect(this, [this] { Fit(); });
}

Task<> StageHost::SetupAsync(Ref<Camera> mainCamera, Ref<AssetManagement::IAssetMgr> assetMgr, Ref<SoundMgr> soundMgr,
    StageRegistries registries, CancellationToken token)
{
    Close();
    auto const engine = Instantiate<Engine>(Engine::layoutPath);
    // Kept before the await, so that Close can remove a stage whose set-up fails or is dropped
    // halfway.
    m_stage = &engine->Node();
    try
    {
        co_await engine->SetupAsync(mainCamera, m_clock, assetMgr, soundMgr, App::Get<ServerConfiguration>(), std::move(registries));
    }
    catch (...)
    {
        // If the host itself is gone, this leaves as a cancellation, before the log and before
        // Close touches members.
        DestroyToken().ThrowIfCancelled();
        Log::Error("에피소드 플레이어 초기화 중 오류가 발생했습니다.");
        Close();
        throw;
    }

    DestroyToken().ThrowIfCancelled();
    if (token.IsCancelled())
    {
        Close();
        throw OperationCanceled();
    }
    m_engine = engine;
    Fit();
}

void StageHost::Close()
{
    m_engine = nullptr;
    // The member is emptied before Destroy, so a further Close finds nothing to do.
    if (auto const stage = std::exchange(m_stage, nullptr))
        stage->Destroy();
}

void StageHost::SetMode(Mode mode)
{
    m_mode = mode;
    Fit();
}

void StageHost::SetVisible(bool isVisible)
{
    if (m_stage)
        m_stage->SetOpacity(isVisible ? 1 : 0);
}

void StageHost::Fit() const
{
    if (!m_engine)
        return;
    auto const isFullScreen = m_mode == Mode::FullScreen;
    GetService<ITextPrinterManager>()->SetSkin(isFullScreen ? "FullScreen" : "Windowed");

    auto const camera = GetService<ICameraManager>()->MainCamera();
    if (!camera)
        return Log::Error("플레이어를 그리기 위한 카메라가 설정되어 있지 않습니다.");

    auto const shown = isFullScreen ? Platform::Get().ScreenSize().ToVec2() : canvasSize;
    UIUtility::SetCameraColorTextureTiling(shown.X, shown.Y);

    auto const screenAspect = camera->Aspect();
    auto const isWider = isFullScreen && screenAspect > aspect;
    auto const isTaller = isFullScreen && screenAspect < aspect;
    // A 2:1 screen is wider than 16:9 and gets a half height of 5.4. A 4:3 screen gets 9.6 / 1.333
    // = 7.2, which keeps the full width in view.
    camera->SetOrthographicSize(isWider ? halfStage.Y : halfStage.X / screenAspect);
    camera->Node().SetWorldPosition(cameraPosition);

    auto const ui = GetService<IUIManager>();
    // At 4:3 the canvas becomes 1920 / 1.333 = 1440 high. Narrower screens stay at 1440, since the
    // aspect is held at 4:3 or above.
    ui->SetCanvasSize(canvasSize.X, isTaller ? canvasSize.X / std::max(screenAspect, lowestAspect) : canvasSize.Y);
    ui->SetBlackBar(isWider, isTaller);
}

}
