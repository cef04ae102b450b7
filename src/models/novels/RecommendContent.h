#pragma once

#include "core/List.h"
#include "core/Shared.h"
#include "models/novels/ContentNovelModel.h"
#include "models/novels/NovelRecommendSource.h"

namespace Plumvine
{

// A group of recommended novels.
struct RecommendContent
{
    List<Shared<ContentNovelModel>> Items;
    NovelRecommendSource Source;

    bool operator==(RecommendContent const&) const = default;
};

}
