/*
 * Plays single vibrations and patterns on the device. A pattern runs as a task whose cancellation
 * source is shared, so a single vibration, and Cancel through it, stops the pattern before it
 * reaches the platform.
 */
#include "core/Vibration.h"

#include "core/extensions/CollectionExtensions.h"
#include "engine/base/Shutdown.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"

namespace Corvelle::Vibration
{

namespace
{

struct State
{
    CancellationTokenSource Pattern;
};

Task<> PlayAsync(std::vector<int> pattern, int repeat, CancellationToken token)
{
    // Even entries are pauses and odd ones vibrate: {100, 200} waits 100 ms, then vibrates for
    // 200. After the last entry the index jumps to repeat, and one outside the pattern ends the
    // loop.
    for (int index = 0; HasIndex(pattern, index); index = HasIndex(pattern, index + 1) ? index + 1 : repeat)
    {
        auto const milliseconds = GetSafe(pattern, index);
        if (index % 2 == 1)
            Platform::Get().Vibrate(milliseconds);
        co_await DelayUnscaled(milliseconds / 1000.0, token);
    }
}

}

void Vibrate(int milliseconds)
{
    Singleton<State>().Pattern.Cancel();
    Platform::Get().Vibrate(milliseconds);
}

void Vibrate(std::vector<int> pattern, int repeat)
{
    Run(PlayAsync(std::move(pattern), repeat, Singleton<State>().Pattern.Restart()));
}

void Cancel()
{
    Vibrate(0);
}

}
