#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/json/Serialize.h"
#include "models/scripts/ManagedEpisodeScriptModel.h"

#include <cstdint>

namespace Plumvine
{

// The draft of an episode on this device.
struct LocalEpisodeModel
{
    int64_t EpisodeId = 0;
    int64_t CursorPosition = 0; // An order id.
    List<ManagedEpisodeScriptModel> Scripts;

    bool operator==(LocalEpisodeModel const&) const = default;

    TRELLIS_DESCRIBE(LocalEpisodeModel, EpisodeId, CursorPosition, Scripts)
};

}

template<>
struct Trellis::JsonConverter<Plumvine::IEpisodeScriptModel>
{
    static Json Write(Plumvine::IEpisodeScriptModel const&);
    static void Read(Json const&, Plumvine::IEpisodeScriptModel&);
};
