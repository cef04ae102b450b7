#include "engine/host/Window.h"

#include "engine/host/Application.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "tests/engine/support/Frames.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include <csignal>

namespace Trellis::Testing
{

namespace
{

class WindowTest : public testing::Test
{
protected:
    WindowTest() { SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE); }
    ~WindowTest() override { SDL_ResetHint(SDL_HINT_VIDEODRIVER); }
};

}

TEST_F(WindowTest, OpensUprightTurnsAndPassesPointersCountedFromBelow)
{
    auto const window = Make<Window>("Test");
    auto const screen = Platform::Get().ScreenSize();
    EXPECT_EQ(screen.Width * 16, screen.Height * 9);

    SDL_Event press{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .state = SDL_PRESSED, .x = 10, .y = 20}};
    SDL_PushEvent(&press);
    window->HandleEvents(0);
    StepFrames(4);
    EXPECT_TRUE(Input::IsPointerDown());
    EXPECT_EQ(Input::PointerPosition(), (Vec2{10.5f, screen.ToVec2().Y - 20.5f}));
    EXPECT_EQ(window->StillFrames(), 2) << "a new window is drawn twice, then no more";

    Platform::Get().SetScreenOrientation(Orientation::LandscapeLeft);
    window->HandleEvents(0);
    EXPECT_EQ(Platform::Get().ScreenSize().Width * 9, Platform::Get().ScreenSize().Height * 16);
}

TEST_F(WindowTest, ATerminationSignalEndsTheLoopAsAQuit)
{
    Application application("Test");
    auto const listener = Make<Object>();
    int quits = 0;
    Platform::Get().Quitting.Connect(listener.Get(), [&] { ++quits; });
    std::raise(SIGTERM);
    application.Run();
    EXPECT_EQ(quits, 1);
}

}
