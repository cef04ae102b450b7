/*
 * Decides which slots of a dressed character show when parts meet, such as hair under a hat or a
 * bare torso under a top. The rule functions read the skeleton's setup attachments and answer by
 * writing setup alpha, so running one twice gives the same result. Hooks on the rule objects call
 * them when a part, or another that it heeds, comes or goes. One table of these objects, built on
 * first use, serves all characters.
 */
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "player/characters/SpineParts.h"

#include <map>
#include <memory>

namespace Plumvine::Spine
{

namespace
{

using enum SlotType;
using SlotList = std::initializer_list<SlotType>;

// True only if the rig has the slot and the slot finds the attachment that its setup names. Alpha
// plays no part, so a slot that a rule has hidden still counts as filled the next time.
bool HasAttachment(Skeleton& skeleton, SlotType type)
{
    auto const* const slot = FindSlotFast(skeleton, type);
    return slot && slot->Find(slot->SetupAttachment);
}

void SetVisibleSlots(Skeleton& skeleton, SlotList types, bool isVisible)
{
    for (auto const type : types)
    {
        // Only alpha changes and the attachment stays, so a hidden slot can be shown again later.
        // Slots that the rig lacks are passed over.
        if (auto* const slot = FindSlotFast(skeleton, type))
            slot->SetupColour.A = isVisible ? 1 : 0;
    }
}

// Hair that has no variant for hats stays as it is. Tails never fit under one.
void HairRule(Skeleton& skeleton)
{
    auto const hasHat = HasAttachment(skeleton, Hat);
    auto const choose = [&](SlotList plain, SlotList underHat)
    {
        // The first underHat slot speaks for its whole group, so that list must not be empty. Each
        // group chooses for itself: with a hat, Hair_hat filled and Hair_Back_hat empty, the front
        // changes to its hat variant while Hair_Back stays in sight.
        auto const isUnderHat = hasHat && HasAttachment(skeleton, *underHat.begin());
        SetVisibleSlots(skeleton, underHat, isUnderHat);
        SetVisibleSlots(skeleton, plain, !isUnderHat);
    };
    choose({Hair, HairH, HairS, HairM}, {Hair_hat, HairH_hat, HairS_hat, HairM_hat});
    choose({Hair_Bang, Hair_BangH, Hair_BangS, Hair_BangM}, {Hair_Bang_hat, Hair_BangH_hat, Hair_BangS_hat, Hair_BangM_hat});
    choose({Hair_Back, Hair_BackS, Hair_BackM}, {Hair_Back_hat, Hair_BackS_hat, Hair_BackM_hat});
    SetVisibleSlots(skeleton,
        {Hair_Tail, Hair_TailH, Hair_TailS, Hair_TailM, Hair_Tail_1_L, Hair_TailH_1_L, Hair_TailS_1_L, Hair_TailM_1_L, Hair_Tail_2_L,
            Hair_TailH_2_L, Hair_TailS_2_L, Hair_TailM_2_L, Hair_Tail_1_R, Hair_TailH_1_R, Hair_TailS_1_R, Hair_TailM_1_R, Hair_Tail_2_R,
            Hair_TailH_2_R, Hair_TailS_2_R, Hair_TailM_2_R},
        !hasHat);
}

// Top and one-piece share this rule: with one each, the later would bare what the earlier has covered.
void TorsoRule(Skeleton& skeleton)
{
    // Both slots are asked each time, so the order of the rules does not matter: taking off a top
    // leaves the torso hidden while a one-piece fills One_Torso.
    auto const isCovered = HasAttachment(skeleton, Top_Torso) || HasAttachment(skeleton, One_Torso);
    SetVisibleSlots(skeleton, {Body_Torso, Body_TorsoM, Body_TorsoS}, !isCovered);
}

void BottomOuterRule(Skeleton& skeleton)
{
    // Both sides must have their third variant. A bottom without Bottom_3 keeps its plain slots in
    // sight under Outer_3.
    auto const isLong = HasAttachment(skeleton, Outer_3) && HasAttachment(skeleton, Bottom_3);
    SetVisibleSlots(skeleton, {Bottom_3, BottomM_3, BottomS_3}, isLong);
    SetVisibleSlots(skeleton, {Bottom, BottomM, BottomS}, !isLong);
}

void OnepieceOuterRule(Skeleton& skeleton)
{
    // Exactly one of the three groups is shown, and the third goes before the second. With One_2,
    // One_3, Outer_2 and Outer_3 all filled, only the third shows; with just One_3 and Outer_2
    // filled, the plain one does.
    auto const isThird = HasAttachment(skeleton, One_3) && HasAttachment(skeleton, Outer_3);
    auto const isSecond = !isThird && HasAttachment(skeleton, One_2) && HasAttachment(skeleton, Outer_2);
    SetVisibleSlots(skeleton, {One, One_Back, OneS, One_BackS, OneM, One_BackM}, !isSecond && !isThird);
    SetVisibleSlots(skeleton, {One_2, One_Back_2, OneS_2, One_BackS_2, OneM_2, One_BackM_2}, isSecond);
    SetVisibleSlots(skeleton, {One_3, One_Back_3, OneS_3, One_BackS_3, OneM_3, One_BackM_3}, isThird);
}

struct Head_SpineParts : SpineParts
{
    using SpineParts::SpineParts;

    void OnEquip(CorvelleSkeletonAnimation& character) const override { character.SetHeadBonePositionByHeadPartsName(); }
};

// For head skin and beard. They are confined to the head by the stencil, so a rig's own outline for that is switched off.
struct HeadLayer_SpineParts : SpineParts
{
    using SpineParts::SpineParts;

    void OnEquip(CorvelleSkeletonAnimation& character) const override
    {
        if (auto* const slot = character.EditSkeleton().FindSlot("headClipping"))
        {
            slot->SetupAttachment.clear();
            slot->SetupColour.A = 0;
        }
    }

    // Taking the layer off does not bring the outline back.
    void OnUnequip(CorvelleSkeletonAnimation& character) const override { OnEquip(character); }
};

// For the types that heed another one the same way whether it comes or goes.
struct Heeding_SpineParts : SpineParts
{
    using SpineParts::SpineParts;

    // The virtual call leads to the derived override, so a derived rule writes its reaction once,
    // in OnEquipOtherParts.
    void OnUnequipOtherParts(PartsType other, CorvelleSkeletonAnimation& character) const final { OnEquipOtherParts(other, character); }
};

struct Hair_SpineParts : Heeding_SpineParts
{
    using Heeding_SpineParts::Heeding_SpineParts;

    void OnEquip(CorvelleSkeletonAnimation& character) const override { HairRule(character.EditSkeleton()); }
    void OnUnequip(CorvelleSkeletonAnimation& character) const override { HairRule(character.EditSkeleton()); }

    void OnEquipOtherParts(PartsType other, CorvelleSkeletonAnimation& character) const override
    {
        if (other == PartsType::Hat)
            HairRule(character.EditSkeleton());
    }
};

// The back of the hand has no shadow and no mask.
struct Body_SpineParts : SpineParts
{
    // No count is given, so all 30 listed slots are required. Body_Hand_back_R lies in the range
    // but not in the list, so a body may do without it.
    Body_SpineParts()
        : SpineParts(Body_Pelvis, Body_Hand_back_R,
              {Body_Pelvis, Body_Torso, Body_UArm_L, Body_UArm_R, Body_FArm_L, Body_FArm_R, Body_Hand_L, Body_Hand_talk_L,
                  Body_Hand_akimbo_L, Body_Hand_cross_L, Body_Hand_palm_L, Body_Hand_fist_L, Body_Hand_point_L, Body_Hand_V_L,
                  Body_Hand_3_L, Body_Hand_4_L, Body_Hand_handedge_L, Body_Hand_chinhand_L, Body_Hand_R, Body_Hand_talk_R,
                  Body_Hand_akimbo_R, Body_Hand_cross_R, Body_Hand_palm_R, Body_Hand_fist_R, Body_Hand_point_R, Body_Hand_V_R,
                  Body_Hand_3_R, Body_Hand_4_R, Body_Hand_handedge_R, Body_Hand_chinhand_R})
    {
        // The base constructor has taken in the whole range, so these two come out afterwards.
        // std::erase keeps the others in order, which the binary search in HasSlot relies on.
        std::erase(m_slots, Body_HandS_back_L);
        std::erase(m_slots, Body_HandM_back_L);
    }
};

struct Top_SpineParts : Heeding_SpineParts
{
    using Heeding_SpineParts::Heeding_SpineParts;

    void OnEquip(CorvelleSkeletonAnimation& character) const override { TorsoRule(character.EditSkeleton()); }
    void OnUnequip(CorvelleSkeletonAnimation& character) const override { TorsoRule(character.EditSkeleton()); }

    void OnEquipOtherParts(PartsType other, CorvelleSkeletonAnimation& character) const override
    {
        // The rule writes to the body's slots, so a change of body calls for it as much as a
        // change of top.
        if (other == PartsType::Body)
            TorsoRule(character.EditSkeleton());
    }
};

struct Bottom_SpineParts : Heeding_SpineParts
{
    using Heeding_SpineParts::Heeding_SpineParts;

    void OnEquip(CorvelleSkeletonAnimation& character) const override { BottomOuterRule(character.EditSkeleton()); }

    void OnEquipOtherParts(PartsType other, CorvelleSkeletonAnimation& character) const override
    {
        if (other == PartsType::Outer)
            BottomOuterRule(character.EditSkeleton());
    }
};

// Takes the torso handling from the top and adds the choice among its own variants. When it is
// taken off, only the torso rule runs.
struct Onepiece_SpineParts : Top_SpineParts
{
    using Top_SpineParts::Top_SpineParts;

    void OnEquip(CorvelleSkeletonAnimation& character) const override
    {
        Top_SpineParts::OnEquip(character);
        OnepieceOuterRule(character.EditSkeleton());
    }

    void OnEquipOtherParts(PartsType other, CorvelleSkeletonAnimation& character) const override
    {
        // The base heeds the body and ignores the outer, so at most one of the two rules runs in a
        // call.
        Top_SpineParts::OnEquipOtherParts(other, character);
        if (other == PartsType::Outer)
            OnepieceOuterRule(character.EditSkeleton());
    }
};

using RuleTable = std::map<PartsType, std::shared_ptr<SpineParts const>>;

// Rule must accept the base constructor's four arguments. Body_SpineParts does not, so the table
// makes it directly.
template<class Rule = SpineParts>
std::shared_ptr<SpineParts const> MakeRule(SlotType first, SlotType last, SlotList required, std::optional<int> requiredCount = {})
{
    return std::make_shared<Rule>(first, last, required, requiredCount);
}

// The first two slots of an entry bound its range, both included. Hair, with a count of 1, is
// sound with either Hair or Hair_hat, while Eyebrow, without a count, needs both sides. A new part
// type needs an entry here, or For throws for it.
RuleTable MakeRules()
{
    return {
        {PartsType::Head, MakeRule<Head_SpineParts>(Head, HeadM, {Head})},
        {PartsType::HeadSkin, MakeRule<HeadLayer_SpineParts>(HeadSkin, HeadSkinM, {HeadSkin, HeadSkinS, HeadSkinM}, 1)},
        {PartsType::HeadBeard, MakeRule<HeadLayer_SpineParts>(HeadBeard, HeadBeardSkinM, {HeadBeard, HeadMustache, HeadBeardSkin}, 1)},
        {PartsType::Eyebrow, MakeRule(Eyebrow_L, EyebrowM_R, {Eyebrow_L, Eyebrow_R})},
        {PartsType::Eye, MakeRule(Eye_ULid_L, Eye_WM, {Eye_ULid_L, Eye_ULid_R, Eye_LLid_L, Eye_LLid_R, Eye_Pupil_L, Eye_Pupil_R})},
        {PartsType::Nose, MakeRule(Nose, NoseM, {Nose})},
        {PartsType::Mouth, MakeRule(Mouth, MouthM, {Mouth})},
        {PartsType::Hair, MakeRule<Hair_SpineParts>(Hair, Hair_SideM_R, {Hair, Hair_hat}, 1)},
        {PartsType::Body, std::make_shared<Body_SpineParts>()},
        {PartsType::BodyAcc,
            MakeRule(BodyAcc_Torso, BodyAcc_FArmM_R, {BodyAcc_Torso, BodyAcc_UArm_L, BodyAcc_FArm_L, BodyAcc_UArm_R, BodyAcc_FArm_R}, 1)},
        {PartsType::Top, MakeRule<Top_SpineParts>(Top, Top_BackM, {Top, Top_Inner}, 1)},
        {PartsType::Bottom, MakeRule<Bottom_SpineParts>(Bottom, BottomM_3, {Bottom})},
        {PartsType::Onepiece, MakeRule<Onepiece_SpineParts>(One, One_BackM_3, {One})},
        {PartsType::Outer, MakeRule(Outer_1, Outer_BackM, {Outer_1, Outer_2, Outer_3}, 1)},
        {PartsType::Hat, MakeRule(Hat, Hat_BackM, {Hat, HatAcc}, 1)},
        {PartsType::FaceAcc_U, MakeRule(FaceAcc_U, FaceAcc_WM, {FaceAcc_U, FaceAcc_W}, 1)},
        {PartsType::FaceAcc_L, MakeRule(FaceAcc_L, FaceAcc_LM, {FaceAcc_L})},
        {PartsType::Ear, MakeRule(Ear_L, EarM_R, {Ear_L, Ear_R})},
        {PartsType::Necklace_C, MakeRule(Necklace_C, Necklace_CM, {Necklace_C})},
        {PartsType::Necklace_P, MakeRule(Necklace_P, Necklace_PM, {Necklace_P})},
        {PartsType::Muffler, MakeRule(Muffler, Muffler_BackM, {Muffler})},
        {PartsType::Brooch, MakeRule(Brooch, BroochM, {Brooch})},
        {PartsType::Gloves,
            MakeRule(Glove_Hand_L, Glove_FArm_InnerM_L,
                {Glove_Hand_L, Glove_Hand_talk_L, Glove_Hand_akimbo_L, Glove_Hand_cross_L, Glove_Hand_palm_L, Glove_Hand_fist_L,
                    Glove_Hand_pointing_L, Glove_Hand_V_L, Glove_Hand_1_L, Glove_Hand_3_L, Glove_Hand_4_L, Glove_Hand_R, Glove_Hand_talk_R,
                    Glove_Hand_akimbo_R, Glove_Hand_cross_R, Glove_Hand_palm_R, Glove_Hand_fist_R, Glove_Hand_pointing_R, Glove_Hand_V_R,
                    Glove_Hand_1_R, Glove_Hand_3_R, Glove_Hand_4_R, Glove_UArm_R, Glove_UArm_L, Glove_FArm_R, Glove_FArm_L,
                    Glove_UArm_Inner_R, Glove_UArm_Inner_L, Glove_FArm_Inner_R, Glove_FArm_Inner_L},
                1)},
        {PartsType::Back, MakeRule(Back, BackM, {Back})},
        {PartsType::HandAcc, MakeRule(HandAcc, HandAcc, {HandAcc})},
    };
}

}

SpineParts const& SpineParts::For(PartsType type)
{
    // Built once, at the first call, and kept until the program ends, so callers may hold on to
    // the reference.
    static auto const rules = MakeRules();
    return *rules.at(type);
}

}
