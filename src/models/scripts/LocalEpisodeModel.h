#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/json/Serialize.h"
#include "models/scripts/ManagedEpisodeScriptModel.h"

#include <cstdint>
#include <string>

namespace Plumvine
{

// The draft of an episode on this device.
struct LocalEpisodeModel
{
    int64_t EpisodeId = 0;
    int64_t CursorPosition = 0; // An order id.
    List<ManagedEpisodeScriptModel> Scripts; // The changes alone.
    List<int64_t> RelinkedOrderIds; // The updated lines of which nothing but the successor has changed.
    List<std::string> KnownDigests; // Of the lines to which the changes were made, and of those of each save that has failed since.

    bool operator==(LocalEpisodeModel const&) const = default;

    TRELLIS_DESCRIBE(LocalEpisodeModel, EpisodeId, CursorPosition, Scripts, RelinkedOrderIds, KnownDigests)
};

}

template<>
struct Trellis::JsonConverter<Plumvine::IEpisodeScriptModel>
{
    static Json Write(Plumvine::IEpisodeScriptModel const&);
    static void Read(Json const&, Plumvine::IEpisodeScriptModel&);
};
