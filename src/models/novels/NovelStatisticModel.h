#pragma once

#include "core/Namespaces.h"

#include <cstdint>

namespace Plumvine
{

struct NovelStatisticModel
{
    int64_t ViewCount = 0;
    int64_t CommentCount = 0;
    float Rating = 0;
    int64_t RatingCount = 0;
    int LastEpisodePart = 0; // The newest published part.

    static NovelStatisticModel EMPTY() { return {}; }
    bool operator==(NovelStatisticModel const&) const = default;
};

}
