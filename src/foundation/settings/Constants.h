/*
 * Gives yes and no an integer form for stores that keep numbers, and names the Unix epoch.
 */
#pragma once

#include "core/Namespaces.h"
#include "engine/format/DateTime.h"

namespace Plumvine::Const
{

namespace Common
{
inline constexpr int FALSE = 0;
inline constexpr int TRUE = 1;
}

namespace Time
{
inline constexpr DateTimeOffset EPOCH_TIME = DateTimeOffset::UnixEpoch();
}

}
