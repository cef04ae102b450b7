#pragma once

#include "core/Namespaces.h"
#include "engine/format/DateTime.h"
#include "engine/objects/Signal.h"

#include <cstdint>

namespace Plumvine::Network
{

// When something was read from the server. The empty mark is outdated.
struct ReadMark
{
    uint64_t Epoch = 0;
    DateTimeOffset At;

    auto operator<=>(ReadMark const&) const = default;
};

// Whether the app's copies still tell what the server holds. They do until a change has ended unclearly, the server has refused something
// that is gone, or an hour has passed.
namespace Freshness
{

// To be taken before the request: an answer does not know what happens on its way.
ReadMark Now();
bool Covers(ReadMark const&, TimeSpan lifetime = TimeSpan::FromTicks(TimeSpan::TicksPerHour));

// The server may hold something else than the app knows, so all that was read before is outdated.
void Doubt();

// Raised when a quiet read got no answer, so that what it was for goes on showing the old one.
Signal<>& ReadMissed();

}

}
