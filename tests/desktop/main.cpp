#include "engine/audio/AudioSource.h"
#include "engine/host/Application.h"
#include "engine/host/SingleInstance.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/storage/SecureStore.h"
#include "engine/tasks/Frame.h"

#include <X11/Xlib.h>

#include <cstdio>
#include <thread>

using namespace Trellis;

namespace
{

constexpr auto entry = "plumvine-desktop-pad";

void Print(std::string_view line)
{
    fmt::print("{}\n", line);
    std::fflush(stdout);
}

template<class T>
T RunToEnd(Task<T> task)
{
    while (!task.IsDone())
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Frame::Step(0.01f);
    }
    return task.Take();
}

// Into full screen and back, as the episode player does.
void ToggleFullScreen()
{
    auto& platform = Platform::Get();
    auto const isEntering = !platform.IsFullScreen();
    platform.SetScreenOrientation(isEntering ? Orientation::LandscapeLeft : Orientation::Portrait);
    platform.SetFullScreen(isEntering);
}

// Plays music until it is ended, and tells of it when it would save. Escape toggles full screen.
void RunWindow()
{
    if (!SingleInstance::Claim())
        return Print("open already");
    Application application("Desktop pad");
    Platform::Get().SetClipboard("plum");
    auto const source = Make<AudioSource>();
    Platform::Get().Quitting.Connect(source.Get(), [] { Print("saved"); });
    Input::BackKey().Connect(source.Get(), ToggleFullScreen);
    auto const clip = std::make_shared<AudioClip>(AudioClip{"daily", Files::Read(Paths::Content() / "Music/daily.ogg")});

    // Gaining the focus starts it again, as the next episode would.
    auto const play = [&source, clip](bool hasFocus)
    {
        if (hasFocus)
            source->Play(clip, {.Loop = true});
    };
    Platform::Get().FocusChanged.Connect(source.Get(), play);
    play(true);
    application.Run();
}

// Its window is gone before the answer can be written into it.
void AskForClipboardAndVanish()
{
    auto* const display = XOpenDisplay(nullptr);
    auto const window = XCreateSimpleWindow(display, DefaultRootWindow(display), 0, 0, 1, 1, 0, 0, 0);
    auto const clipboard = XInternAtom(display, "CLIPBOARD", False);
    XConvertSelection(display, clipboard, XInternAtom(display, "UTF8_STRING", False), clipboard, window, CurrentTime);
    XCloseDisplay(display);
}

}

// What scripts/test-desktop tries on real desktops: a window with music, one use of the keyring, or a rude neighbour.
int main(int count, char** arguments)
{
    std::string_view const command = count > 1 ? arguments[1] : "window";
    try
    {
        if (command == "window")
            RunWindow();
        else if (command == "ask")
            AskForClipboardAndVanish();
        else if (command == "write")
            Print(RunToEnd(SecureStore::WriteAsync(entry, "plum-vine1")) ? "written" : "refused");
        else if (command == "read")
            Print(RunToEnd(SecureStore::ReadAsync(entry)).value_or("nothing"));
        else if (command == "erase")
            Print(RunToEnd(SecureStore::EraseAsync(entry)) ? "erased" : "refused");
        return 0;
    }
    catch (std::exception const& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
