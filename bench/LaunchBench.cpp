/*
 * Times launches of the app from a user folder that already holds the content. Preparation happens
 * once, before the loop. Each iteration then launches, runs frames until the expected scene is
 * there, captures it and shuts down, so that the next launch starts afresh.
 */
#include "bench/RunUntilScene.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Bitmap.h"
#include "engine/host/Application.h"
#include "engine/storage/TemporaryFolder.h"
#include "engine/tasks/Frame.h"
#include "tools/programs/LocalApp.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

namespace
{

// With the content downloaded by an earlier launch, up to the drawn scene. Loading the program and opening a window are left out.
void Launch(benchmark::State& state, std::string const& scene, std::string const& account)
{
    TemporaryFolder const folder;
    Paths::SetUserFolder(folder / "user");
    LocalApp const app(folder / "app", {.DownloadsContent = true});
    app.DownloadContent();
    // Without a remembered account the app is expected to stop at the login screen, which is how
    // LaunchToLogin uses this.
    if (!account.empty())
        app.RememberSignIn(account);

    for ([[maybe_unused]] auto const iteration : state)
    {
        auto const firstFrame = Time::FrameCount();
        app.Launch();
        if (!RunUntilScene(scene))
            state.SkipWithError("the scene does not open");
        benchmark::DoNotOptimize(Application::Capture());
        // Overwritten in each iteration, so the report shows the frames of the last launch.
        state.counters["frames"] = static_cast<double>(Time::FrameCount() - firstFrame);
        Shutdown();
    }
    Paths::SetUserFolder({});
}

void LaunchToLogin(benchmark::State& state)
{
    Launch(state, "LoginScreen", "");
}

void LaunchToHome(benchmark::State& state)
{
    Launch(state, "MainScreen", "haru.reads@example.com");
}

// Real time, because RunUntilScene also waits between frames, and processor time would leave that
// out.
BENCHMARK(LaunchToHome)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK(LaunchToLogin)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(5);

}

}
