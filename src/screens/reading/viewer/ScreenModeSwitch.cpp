/*
 * Turns the screen between portrait and landscape and takes over the root canvas for full screen.
 * A state machine, running only in landscape, follows the side the device lies on. The caller
 * starts with Turn, calls FollowDevice at each update, waits for HasTurned and only then calls
 * TakeOver.
 */
#include "screens/reading/viewer/ScreenModeSwitch.h"

#include "engine/drawing/Image.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "player/StageHost.h"
#include "ui/UIConst.h"

#include <utility>

namespace Plumvine::Screens
{

namespace
{

constexpr double turnDelaySeconds = 1;

// Each is the name of a state, and of the event that the device lies on that side.
constexpr auto left = "LandscapeLeft";
constexpr auto right = "LandscapeRight";

// A shown side is left only by the event of the other one: LandscapeLeft goes to
// WaitingLandscapeRight on LandscapeRight.
FunctionFsmStateDescription Showing(Orientation side, std::string const& otherSide)
{
    return {
        .OnEnter = [side](auto&) { Platform::Get().SetScreenOrientation(side); },
        .Transitions = {{otherSide, "Waiting" + otherSide}},
    };
}

void ShowGround(Canvas& canvas, bool isShown)
{
    if (auto const ground = canvas.Node().Child(UI::UIConst::DefaultBack))
        ground->Find<Image>()->SetEnabled(isShown);
}

}

// The names of the waiting states must match those Showing puts together. Their handlers hold this
// object's address, so it must not move.
ScreenModeSwitch::ScreenModeSwitch()
    : m_autoRotation(FunctionFsmBuilder()
              .State(left, Showing(Orientation::LandscapeLeft, right))
              .State("WaitingLandscapeRight", Waiting(right, left))
              .State(right, Showing(Orientation::LandscapeRight, left))
              .State("WaitingLandscapeLeft", Waiting(left, right))
              .Build())
{
}

// The wanted side is shown after one second, unless the device turns back first. Repeated events
// of the wanted side have no transition here, so they don't restart the wait.
FunctionFsmStateDescription ScreenModeSwitch::Waiting(std::string const& wantedSide, std::string const& shownSide)
{
    return {
        .OnEnter = [this](auto&) { m_waitingSince = Time::UnscaledElapsed(); },
        .OnUpdate =
            [this](auto& state)
        {
            if (Time::UnscaledElapsed() - m_waitingSince >= turnDelaySeconds)
                state.Finish();
        },
        .Transitions = {{"[FINISH]", wantedSide}, {shownSide, shownSide}},
    };
}

void ScreenModeSwitch::Turn(bool toLandscape)
{
    auto& platform = Platform::Get();
    // Any orientation but LandscapeRight starts on the left.
    if (toLandscape)
        return m_autoRotation->Start(platform.DeviceOrientation() == Orientation::LandscapeRight ? right : left);
    m_autoRotation->Stop();
    platform.SetScreenOrientation(Orientation::Portrait);
}

bool ScreenModeSwitch::HasTurned() const
{
    auto const size = Platform::Get().ScreenSize();
    // A square screen counts as not turned in either mode.
    return m_autoRotation->IsRunning() ? size.Width > size.Height : size.Height > size.Width;
}

void ScreenModeSwitch::FollowDevice()
{
    if (!m_autoRotation->IsRunning())
        return;
    // Other orientations, such as upright, send no event, so the side shown stays.
    if (auto const side = Platform::Get().DeviceOrientation(); side == Orientation::LandscapeLeft || side == Orientation::LandscapeRight)
        m_autoRotation->Event(side == Orientation::LandscapeLeft ? left : right);
    m_autoRotation->Update();
}

void ScreenModeSwitch::TakeOver(Ref<Canvas> canvas)
{
    // A second call must not save the scaler again, or the full screen one would replace the
    // former.
    if (std::exchange(m_hasTakenOver, true))
        return;
    Platform::Get().SetFullScreen(true);
    m_canvas = std::move(canvas);
    if (!m_canvas)
        return;
    m_formerScaler = m_canvas->Scaler();
    m_canvas->SetScaler({ScaleMode::Expand, Episode::StageHost::canvasSize});
    ShowGround(*m_canvas, false);
}

void ScreenModeSwitch::Restore()
{
    // Covers a view destroyed in landscape, even before TakeOver was called.
    if (m_autoRotation->IsRunning())
        Turn(false);
    if (!std::exchange(m_hasTakenOver, false))
        return;
    Platform::Get().SetFullScreen(false);
    if (!m_canvas)
        return;
    m_canvas->SetScaler(m_formerScaler);
    ShowGround(*m_canvas, true);
}

}
