#pragma once

#include "api/Freshness.h"

namespace Plumvine::Services
{

// When a kept answer is not enough. Each asks the server in more cases than the one before.
enum class Ask
{
    IfOutdated,
    IfMissing, // Also for rows that a page lacks.
    UnlessJustRead, // For what its owner may have changed on another device a moment ago.
    Afresh,
};

// Whether an answer that was read then still serves. One that is asked for afresh never does, but a list may go on from it.
inline bool Serves(Network::ReadMark const& mark, Ask ask)
{
    return ask == Ask::UnlessJustRead ? Network::Freshness::Covers(mark, TimeSpan::FromMinutes(1)) : Network::Freshness::Covers(mark);
}

}
