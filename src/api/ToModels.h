#pragma once

#include "core/List.h"
#include "core/Shared.h"

namespace Plumvine::Network
{

template<class Range, class Map>
auto ToModels(Range const& packets, Map map)
{
    return ToList(packets | std::views::transform(map));
}

// A list of shared models.
template<class Range, class Map>
auto ToSharedModels(Range const& packets, Map map)
{
    return ToModels(packets, [&](auto const& packet) { return Shared(map(packet)); });
}

}
