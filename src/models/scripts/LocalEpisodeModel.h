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
    List<IEpisodeScriptModel> FormerLines; // The other updated lines, as the server had them.
    List<ManagedEpisodeScriptModel> Unconfirmed; // What the saves that have failed since have sent.
    std::string UnsentText; // Of the input bar.
    int64_t UnsentSpeakerId = 0; // Who is to say it; 0 for a narration.

    // Earlier versions wrote these in place of the two lists above: of the former lines, and of those of each save that has failed.
    List<std::string> KnownDigests;

    // Not stored: another device has saved since, so its text holds for a line that both have changed.
    bool IsOvertaken = false;

    bool operator==(LocalEpisodeModel const&) const = default;

    TRELLIS_DESCRIBE(LocalEpisodeModel, EpisodeId, CursorPosition, Scripts, RelinkedOrderIds, FormerLines, Unconfirmed, UnsentText,
        UnsentSpeakerId, KnownDigests)
};

}

template<>
struct Trellis::JsonConverter<Plumvine::IEpisodeScriptModel>
{
    static Json Write(Plumvine::IEpisodeScriptModel const&);
    static void Read(Json const&, Plumvine::IEpisodeScriptModel&);
};
