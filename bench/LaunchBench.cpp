#include "engine/base/Shutdown.h"
#include "engine/drawing/Bitmap.h"
#include "engine/host/Application.h"
#include "engine/storage/TemporaryFolder.h"
#include "engine/tasks/Frame.h"
#include "tools/programs/LocalApp.h"

#include <benchmark/benchmark.h>

#include <thread>

namespace Plumvine
{

namespace
{

// Frames come at the pace of a display, as they do in a window: the start-up mostly waits for them. False when the scene never comes.
bool RunUntilScene(std::string_view name)
{
    constexpr int longestWait = 600;
    for (int frame = 0; frame < longestWait && LocalApp::SceneName() != name; ++frame)
    {
        auto const next = std::chrono::steady_clock::now() + std::chrono::microseconds(16'667);
        Frame::Step(1.0f / 60);
        std::this_thread::sleep_until(next);
    }
    return LocalApp::SceneName() == name;
}

// With the content downloaded by an earlier launch, up to the drawn login screen. Loading the program and opening a window are left out.
void LaunchToLogin(benchmark::State& state)
{
    TemporaryFolder const folder;
    Paths::SetUserFolder(folder / "user");
    LocalApp const app(folder / "app", {.DownloadsContent = true});
    app.DownloadContent();

    for ([[maybe_unused]] auto const iteration : state)
    {
        auto const firstFrame = Time::FrameCount();
        app.Launch();
        if (!RunUntilScene("LoginScreen"))
            state.SkipWithError("the login screen does not open");
        benchmark::DoNotOptimize(Application::Capture());
        state.counters["frames"] = static_cast<double>(Time::FrameCount() - firstFrame);
        Shutdown();
    }
    Paths::SetUserFolder({});
}

BENCHMARK(LaunchToLogin)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(5);

}

}
