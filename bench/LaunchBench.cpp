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
