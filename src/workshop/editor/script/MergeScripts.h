#pragma once

#include "models/scripts/LocalEpisodeModel.h"

#include <optional>
#include <span>
#include <vector>

namespace Plumvine::Workshop
{

struct MergedScripts
{
    std::vector<IEpisodeScriptModel> Lines;
    int64_t CursorPosition = 0;
};

// Replays a draft over the server's lines. These need not be the ones that the draft was made from: a save whose reply was lost, or
// another device, may have changed them. Every line that the author wrote is then kept, twice rather than not at all.
// Nothing for an empty draft, and, with a warning, for one that contradicts itself.
std::optional<MergedScripts> MergeScripts(
    std::span<IEpisodeScriptModel const> saved, LocalEpisodeModel const& draft, int64_t cursorPosition);

}
