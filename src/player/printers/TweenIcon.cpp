/*
 * Plays an icon's tweens once or in a loop around a lead of half a second. PlayAsync first puts
 * back the initial values, then takes the token of a new run, and only then shows the icon, so it
 * never appears as the last run left it.
 */
#include "player/printers/TweenIcon.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(TweenIcon);

namespace
{

constexpr double leadSeconds = 0.5;

}

void TweenIcon::Setup()
{
    Node().SetOpacity(0);
}

Task<> TweenIcon::PlayAsync()
{
    ApplyInitValues();
    auto const token = RestartTweens();
    Node().SetOpacity(1);
    co_await SuppressCancellation(m_looping ? LoopAsync(token) : PlayOnceAsync(token));
}

Task<> TweenIcon::PlayOnceAsync(CancellationToken token)
{
    auto tweens = CreateTweens(token);
    co_await Delay(leadSeconds, token);
    // Awaited after the lead, so a single play lasts at least 0.5 seconds even when its tweens are
    // shorter.
    co_await tweens;
}

Task<> TweenIcon::LoopAsync(CancellationToken token)
{
    co_await Delay(leadSeconds, token);
    while (true)
    {
        co_await CreateTweens(token);
        // Gives up at least one frame per round; tweens that end at once would otherwise keep this
        // loop spinning.
        co_await Frame::Next(token);
    }
}

}
