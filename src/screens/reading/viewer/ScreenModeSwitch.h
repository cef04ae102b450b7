#pragma once

#include "core/FunctionFsm.h"
#include "core/Namespaces.h"
#include "engine/layout/Canvas.h"

#include <memory>

namespace Plumvine::Screens
{

// What full screen changes outside the player: the screen's orientation, the window, and the scale and ground of the app's canvas.
class ScreenModeSwitch
{
public:
    ScreenModeSwitch();
    ScreenModeSwitch(ScreenModeSwitch const&) = delete;
    ScreenModeSwitch& operator=(ScreenModeSwitch const&) = delete;

    // To the landscape side on which the device is held, or back to portrait.
    void Turn(bool toLandscape);
    bool HasTurned() const;
    // Once a frame. In landscape the screen follows the device to the other side when it has stayed there for a second.
    void FollowDevice();

    // Fills the display, and lets the stage show through the canvas.
    void TakeOver(Ref<Canvas>);
    // Puts back all that Turn and TakeOver have changed.
    void Restore();

private:
    FunctionFsmStateDescription Waiting(std::string const& wantedSide, std::string const& shownSide);

    double m_waitingSince = 0;
    std::unique_ptr<FunctionFsm> m_autoRotation;
    bool m_hasTakenOver = false;
    Ref<Canvas> m_canvas;
    CanvasScaler m_formerScaler;
};

}
