#pragma once

#include "bench/RunUntilScene.h"
#include "engine/base/Shutdown.h"
#include "engine/storage/TemporaryFolder.h"

#include <benchmark/benchmark.h>

namespace Plumvine
{

// Launches the app as haru, measures from its home screen on, and shuts it down. The server may be prepared before the launch.
inline void OnHomeScreen(benchmark::State& state, std::function<void(benchmark::State&)> const& measure,
    std::function<void(LocalApp const&)> const& prepare = nullptr, LocalAppOptions const& options = {})
{
    TemporaryFolder const folder;
    Paths::SetUserFolder(folder / "user");
    LocalApp const app(folder / "app", options);
    if (prepare)
        prepare(app);
    app.RememberSignIn("haru.reads@example.com");
    app.Launch();
    if (RunUntilScene("MainScreen"))
        measure(state);
    else
        state.SkipWithError("the home screen does not open");
    Shutdown();
    Paths::SetUserFolder({});
}

}
