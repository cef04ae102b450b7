#pragma once

#include "engine/base/Enum.h"
#include "foundation/enums/ContentEnums.h"

#include <optional>
#include <string>

namespace Plumvine
{

// Why a group of novels is recommended.
struct NovelRecommendSource
{
    TRELLIS_NESTED_ENUM(CauseType, int, NONE, NOVEL, CATEGORY);

    CauseType Cause = CauseType::NONE;
    std::string Title;
    Plumvine::Category Category = Category::None;

    // Nothing when the group has no header.
    std::optional<std::string> ListTitle() const;

    bool operator==(NovelRecommendSource const&) const = default;
};

}
