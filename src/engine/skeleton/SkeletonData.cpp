/*
 * Looks up bones, slots and animations by exact name, and reports an unknown name as an empty
 * optional or null.
 */
#include "engine/skeleton/SkeletonData.h"

namespace Trellis
{

namespace
{

std::optional<size_t> IndexIn(SkeletonData::ByName<size_t> const& indices, std::string_view name)
{
    auto const found = indices.find(name);
    return found == indices.end() ? std::nullopt : std::optional(found->second);
}

}

std::optional<size_t> SkeletonData::FindBone(std::string_view name) const
{
    return IndexIn(BoneIndices, name);
}

std::optional<size_t> SkeletonData::FindSlot(std::string_view name) const
{
    return IndexIn(SlotIndices, name);
}

Animation const* SkeletonData::FindAnimation(std::string_view name) const
{
    auto const found = Animations.find(name);
    // The pointer leads into the map and holds as long as this data does.
    return found == Animations.end() ? nullptr : &found->second;
}

}
