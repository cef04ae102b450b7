/*
 * Drives a real window on SDL's offscreen driver and checks how it treats input, orientation,
 * closing, browser failures and process signals. Events are pushed into SDL's queue, taken out by
 * HandleEvents or Run, and mostly seen by the app only after frames have been stepped. The last
 * two tests build a whole Application instead of a bare window, since they are about how the app
 * ends.
 */
#include "engine/host/Window.h"

#include "engine/base/Guards.h"
#include "engine/host/Application.h"
#include "engine/input/Input.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Worker.h"
#include "tests/engine/support/Frames.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include <atomic>
#include <csignal>
#include <semaphore>

namespace Trellis::Testing
{

namespace
{

class WindowTest : public testing::Test
{
protected:
    // The driver is chosen when video starts, so the hint has to be set before a test makes its
    // window. Override priority also beats an environment variable of the same name.
    WindowTest() { SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE); }
    ~WindowTest() override { SDL_ResetHint(SDL_HINT_VIDEODRIVER); }
};

}

TEST_F(WindowTest, OpensUprightAndPassesPointersCountedFromBelow)
{
    auto const window = Make<Window>("Test");
    auto const screen = Platform::Get().ScreenSize();
    EXPECT_EQ(screen.Width * 16, screen.Height * 9);

    SDL_Event press{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .state = SDL_PRESSED, .x = 10, .y = 20}};
    SDL_PushEvent(&press);
    // Moves the pushed event from SDL's queue to the app; the frames stepped next make it visible
    // to Input.
    window->HandleEvents(0);
    StepFrames(4);
    EXPECT_TRUE(Input::IsPointerDown());
    // SDL counts rows from the top and the engine from the bottom, and the half addresses the
    // pixel's centre: x 10 becomes 10.5, and y 20 becomes the height less 20.5.
    EXPECT_EQ(Input::PointerPosition(), (Vec2{10.5f, screen.ToVec2().Y - 20.5f}));
    // Four frames were stepped and two of them drawn, which leaves two still ones.
    EXPECT_EQ(window->StillFrames(), 2) << "a new window is drawn twice, then no more";
}

TEST_F(WindowTest, ShowsATurnedScreenBetweenBarsAndStaysAsItsUserHasIt)
{
    auto const window = Make<Window>("Test");
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 300, 500);
    SDL_SetWindowPosition(SDL_GL_GetCurrentWindow(), 20, 10);

    Platform::Get().SetScreenOrientation(Orientation::LandscapeLeft);
    // The window keeps its 300 by 500. The landscape picture takes the full width at 4:3, so 300 *
    // 3 / 4 = 225 rows, and bars fill the rest.
    EXPECT_EQ(Platform::Get().ScreenSize(), (PixelSize{300, 225}));
    int x = 0;
    int y = 0;
    SDL_GetWindowPosition(SDL_GL_GetCurrentWindow(), &x, &y);
    EXPECT_EQ(std::pair(x, y), std::pair(20, 10));

    Platform::Get().SetScreenOrientation(Orientation::Portrait);
    // Getting all 500 rows back shows that turning never resized the window itself.
    EXPECT_EQ(Platform::Get().ScreenSize(), (PixelSize{300, 500}));
}

TEST_F(WindowTest, ClosesWhenTheAppAgrees)
{
    auto const window = Make<Window>("Test");
    auto& platform = Platform::Get();
    auto isAgreeing = false;
    // The exchange answers false at the first request and true from then on, so the first close is
    // refused and the second one quits.
    platform.Closing.Connect(window.Get(), [&](bool& isAgreed) { isAgreed = std::exchange(isAgreeing, true); });
    for (auto const isQuitting : {false, true})
    {
        SDL_Event close{.type = SDL_QUIT};
        SDL_PushEvent(&close);
        window->HandleEvents(0);
        StepFrames(1);
        EXPECT_EQ(platform.IsQuitting(), isQuitting);
    }
}

TEST_F(WindowTest, TellsWhenNoBrowserCouldBeStarted)
{
    auto const window = Make<Window>("Test");
    std::vector<std::string> failed;
    Platform::Get().BrowserFailed.Connect(window.Get(), [&](auto address) { failed.emplace_back(address); });
    auto const opener = Paths::Data() / "xdg-open";
    // The old value is copied into a string because setenv may invalidate the pointer that getenv
    // returned. The guard puts it back even when an assertion or exception leaves the test early.
    Finally const restore([former = std::string(std::getenv("PATH"))] { setenv("PATH", former.c_str(), 1); });
    setenv("PATH", Paths::Data().c_str(), 1);
    PendingWork const waitsForTheOpener;

    Platform::Get().OpenWebAddress("http://no-opener");
    Files::WriteText(opener, "#!/bin/sh\n[ $1 = http://shown ]");
    std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
    EXPECT_TRUE(Await(Desktop::StartBrowserAsync("http://shown")));
    Platform::Get().OpenWebAddress("http://no-browser");
    // One failure comes from a missing opener, the other from an opener that ran and returned an
    // error.
    StepUntil([&] { return failed.size() == 2; });
    EXPECT_THAT(failed, testing::ElementsAre("http://no-opener", "http://no-browser"));
}

TEST_F(WindowTest, AStuckWorkerDoesNotKeepTheAppFromEnding)
{
    // The job gives up in the end, so that an app that waits for it fails the test instead of hanging.
    auto const release = std::make_shared<std::binary_semaphore>(0);
    // Both objects are shared with the job by value, because the worker may still be using them
    // after this block has ended.
    auto const gaveUp = std::make_shared<std::atomic<bool>>(false);
    {
        Application const application("Test");
        Trellis::Run(RunOnWorker([=] { *gaveUp = !release->try_acquire_for(std::chrono::seconds(30)); }));
    }
    // True here would mean that the Application's destructor had sat out the job's 30 seconds.
    EXPECT_FALSE(*gaveUp);
    release->release();
    EXPECT_FALSE(Frame::HasPendingWork());
}

TEST_F(WindowTest, SignalsThatWouldKillTheAppEndTheLoopAsAQuit)
{
    for (auto const signal : {SIGHUP, SIGINT, SIGTERM})
    {
        Application application("Test");
        auto const listener = Make<Object>();
        int quits = 0;
        Platform::Get().Quitting.Connect(listener.Get(), [&] { ++quits; });
        // Raised before Run, so the signal must be remembered until the loop starts. Run returning
        // at all is half of the check; the other half is that Quitting fires exactly once.
        std::raise(signal);
        application.Run();
        EXPECT_EQ(quits, 1);
    }
}

}
