#pragma once

#include "engine/base/Describe.h"
#include "models/scripts/EpisodeScriptModel.h"

#include <cstdint>
#include <optional>

namespace Plumvine
{

// A line as the server and the drafts keep it: linked to the next one, with what has become of it since the last save.
struct ManagedEpisodeScriptModel
{
    EpisodeScriptState State = EpisodeScriptState::NONE;
    std::optional<IEpisodeScriptModel> Script;
    int64_t NextOrderId = -1; // -1 after the last line.

    bool operator==(ManagedEpisodeScriptModel const&) const = default;

    TRELLIS_DESCRIBE(ManagedEpisodeScriptModel, State, Script, NextOrderId)
};

// The editor's undo slot.
struct StoredEpisodeScriptModel
{
    int Index = 0;
    IEpisodeScriptModel Script;

    bool operator==(StoredEpisodeScriptModel const&) const = default;
};

}
