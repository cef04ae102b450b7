#pragma once

#include "engine/skeleton/Skeleton.h"
#include "foundation/enums/CharacterEnums.h"
#include "foundation/enums/SlotType.h"

#include <span>
#include <vector>

namespace Plumvine::Spine
{

class CorvelleSkeletonAnimation;

// What a slot's name says about how it is dyed.
enum class SlotCategory
{
    Normal,
    Shadow,
    Mask,
    Highlight,
};

SlotCategory CategoryOf(SlotType);

// Null when the rig lacks the slot.
Skeleton::Slot* FindSlotFast(Skeleton&, SlotType);

// The rule of one part type: the slots that such a part may fill, and what must be shown or hidden when it or another part comes or goes.
// Rules hold no state, and change only the setup values of the character that they are called for.
class SpineParts
{
public:
    // All types but None and Bone, in the order in which their rules run.
    static std::span<PartsType const> PartsTypes();
    // Throws std::out_of_range for another type.
    static SpineParts const& For(PartsType);

    // The slots of a type follow each other in SlotType. Without a count, all required slots are.
    SpineParts(SlotType first, SlotType last, std::vector<SlotType> requiredSlots, std::optional<int> requiredSlotsCount = {});
    virtual ~SpineParts() = default;

    std::span<SlotType const> Slots() const { return m_slots; }
    bool HasSlot(SlotType) const;

    // A sound part fills at least RequiredSlotsCount of the RequiredSlots.
    std::span<SlotType const> RequiredSlots() const { return m_requiredSlots; }
    int RequiredSlotsCount() const { return m_requiredSlotsCount; }

    virtual void OnEquip(CorvelleSkeletonAnimation&) const {}
    virtual void OnUnequip(CorvelleSkeletonAnimation&) const {}
    virtual void OnEquipOtherParts(PartsType /*other*/, CorvelleSkeletonAnimation&) const {}
    virtual void OnUnequipOtherParts(PartsType /*other*/, CorvelleSkeletonAnimation&) const {}

protected:
    std::vector<SlotType> m_slots;

private:
    std::vector<SlotType> m_requiredSlots;
    int m_requiredSlotsCount;
};

}
