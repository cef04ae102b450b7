#pragma once

#include "engine/drawing/Bitmap.h"
#include "engine/objects/Object.h"

#include <chrono>
#include <filesystem>
#include <string>

namespace Trellis
{

class Window;

// The program's window and its frame loop. Tests and journeys need none: they step frames themselves, which draws nothing, and call
// Capture when they want a picture.
class Application
{
public:
    // Opens a portrait window that fits the desktop. Throws std::runtime_error, with a text for the user, where that is not possible.
    explicit Application(std::string const& title);
    // Shuts the engine down.
    ~Application();

    // Steps frames until the window is closed, the process is asked to end, or the app quits through the Platform.
    void Run();

    // Sleeps until the next frame is due, or earlier until the network or a worker has an answer for it.
    static void WaitForFrame(std::chrono::steady_clock::time_point due);

    // Frames come no faster than this. It is 60 until it is set, and again after Shutdown.
    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);

    // The screen as it is now, at the Platform's screen size. Without a window it is drawn by an off-screen device.
    static Bitmap Capture();
    static void CapturePng(std::filesystem::path const&);

private:
    Owned<Window> m_window;
};

}
