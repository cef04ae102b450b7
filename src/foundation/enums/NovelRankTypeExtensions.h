#pragma once

#include "foundation/enums/ContentEnums.h"

#include <string_view>

namespace Plumvine
{

// The period as the path of a ranking request spells it.
constexpr std::string_view ApiPath(NovelRankType rankType)
{
    switch (rankType)
    {
    case NovelRankType::DAY: return "daily";
    case NovelRankType::WEEK: return "weekly";
    case NovelRankType::MONTH: return "monthly";
    }
    return {};
}

}
