#include "screens/reading/viewer/StageFitting.h"

#include "core/extensions/UIUtility.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/platform/Platform.h"
#include "player/Engine.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/CameraManager.h"
#include "player/stage/UIManager.h"

#include <algorithm>

namespace Plumvine::Screens::StageFitting
{

using namespace Episode;

namespace
{

constexpr Vec2 halfStage{9.6f, 5.4f};
constexpr float lowestAspect = 4.0f / 3;
constexpr Vec3 cameraPosition{0, 0, -10};

}

void Fit(Engine& engine, Mode mode)
{
    auto const isFullScreen = mode == Mode::FullScreen;
    engine.GetService<ITextPrinterManager>()->SetSkin(isFullScreen ? "FullScreen" : "Windowed");

    auto const camera = engine.GetService<ICameraManager>()->MainCamera();
    if (!camera)
        return Log::Error("플레이어를 그리기 위한 카메라가 설정되어 있지 않습니다.");

    auto const shown = isFullScreen ? Platform::Get().ScreenSize().ToVec2() : designSize;
    UIUtility::SetCameraColorTextureTiling(shown.X, shown.Y);

    auto const screenAspect = camera->Aspect();
    auto const isWider = isFullScreen && screenAspect > aspect;
    auto const isTaller = isFullScreen && screenAspect < aspect;
    camera->SetOrthographicSize(isWider ? halfStage.Y : halfStage.X / screenAspect);
    camera->Node().SetWorldPosition(cameraPosition);

    auto const ui = engine.GetService<IUIManager>();
    ui->SetCanvasSize(designSize.X, isTaller ? designSize.X / std::max(screenAspect, lowestAspect) : designSize.Y);
    ui->SetBlackBar(isWider, isTaller);
}

}
