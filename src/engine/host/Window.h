#pragma once

#include "engine/drawing/ScreenRecorder.h"
#include "engine/objects/Object.h"
#include "engine/platform/PlatformHost.h"

struct SDL_SysWMmsg;
struct SDL_Window;
struct SDL_WindowEvent;
union SDL_Event;

namespace Trellis
{

class Keyboard;

// The desktop window as the device's screen: it shows each frame that changed, turns the desktop's events into input, and carries out
// what the app asks of the Platform. It must go before the engine shuts down.
class Window final : public Object, private PlatformHost
{
public:
    explicit Window(std::string const& title);
    ~Window() override;

    // Handles what has happened. When nothing has, it waits up to so many milliseconds for it.
    void HandleEvents(int waitMilliseconds);

    void SetDrawsFrames(bool draws) { m_drawsFrames = draws; }

    // Puts the window before all others.
    void Raise();

    // How many frames have passed since the last event and the last change on the screen.
    int StillFrames() const { return m_stillFrames; }

private:
    void ApplyOrientation(Orientation) override;
    void ApplyFullScreen(bool) override;
    void KeepScreenAwake(bool) override;
    std::string ReadClipboard() override;
    void WriteClipboard(std::string const&) override;
    void BeginTextInput(Rect caret, TextInputKind) override;
    void EndTextInput() override;

    void Draw();
    void Handle(SDL_Event const&);
    void Handle(SDL_WindowEvent const&);
    void Handle(SDL_SysWMmsg const&);
    void Close();
    void FitToDesktop();
    void ReportScreenSize();
    PixelSize DrawableSize() const;
    Affine DesktopToScreen() const;
    Vec2 ToScreen(int x, int y) const;

    SDL_Window* m_window = nullptr;
    Owned<Keyboard> m_keyboard;
    ScreenRecorder m_recorder;
    int m_stillFrames = 0;
    bool m_drawsFrames = true;
    bool m_wasResized = false;
    bool m_wasMaximized = false; // Before full screen.
};

// The part of a window that serves as the screen: all of it, unless its shape is far from that of the orientation.
PixelSize ScreenSizeIn(PixelSize window, Orientation);

}
