/*
 * Sorts slots by the letters in their names and keeps each part type's run of slots for lookup.
 */
#include "player/characters/SpineParts.h"

#include <algorithm>

namespace Plumvine::Spine
{

SlotCategory CategoryOf(SlotType slot)
{
    auto const name = EnumName(slot);
    // The letter counts at the end or before an underscore: HairS and HairS_hat are both shadows.
    auto const isMarked = [&](std::string_view mark) { return name.ends_with(mark[0]) || name.find(mark) != std::string_view::npos; };
    if (isMarked("S_"))
        return SlotCategory::Shadow;
    if (isMarked("M_"))
        return SlotCategory::Mask;
    return isMarked("H_") ? SlotCategory::Highlight : SlotCategory::Normal;
}

Skeleton::Slot* FindSlotFast(Skeleton& skeleton, SlotType slot)
{
    return skeleton.FindSlot(EnumName(slot));
}

// The count's default reads the moved-in list, so m_requiredSlots must stay declared before
// m_requiredSlotsCount.
SpineParts::SpineParts(SlotType first, SlotType last, std::vector<SlotType> requiredSlots, std::optional<int> requiredSlotsCount)
    : m_requiredSlots(std::move(requiredSlots))
    , m_requiredSlotsCount(requiredSlotsCount.value_or(static_cast<int>(m_requiredSlots.size())))
{
    for (auto slot = static_cast<int>(first); slot <= static_cast<int>(last); ++slot)
        m_slots.push_back(static_cast<SlotType>(slot));
}

std::span<PartsType const> SpineParts::PartsTypes()
{
    static auto const types = []
    {
        auto all = EnumValues<PartsType>();
        std::erase_if(all, [](PartsType type) { return type == PartsType::None || type == PartsType::Bone; });
        return all;
    }();
    return types;
}

bool SpineParts::HasSlot(SlotType slot) const
{
    // The search needs ascending slots, as the constructor's loop lays them down.
    return std::ranges::binary_search(m_slots, slot);
}

}
