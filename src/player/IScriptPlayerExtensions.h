#pragma once

#include "player/IScriptPlayer.h"

#include <optional>

namespace Plumvine::Episode
{

inline Task<> PlayAsync(IScriptPlayer& player, IEpisodeScriptProvider provider, CancellationToken token)
{
    return player.PlayAsync(std::move(provider), {}, std::move(token));
}

// A reader's episode carries its novel's completion flag and ends with the end scene, whatever the flag says. A preview has no flag.
inline Task<> PlayAsync(
    IScriptPlayer& player, IEpisodeScriptProvider provider, int startPosition, std::optional<bool> isCompleted, CancellationToken token)
{
    return player.PlayAsync(
        std::move(provider), {.StartPosition = startPosition, .ShowTitle = true, .IsCompleted = isCompleted.has_value()}, std::move(token));
}

}
