/*
 * Dresses a Spine rig in parts and plays its animations. Equip places a part's attachments in the
 * rig's slots of the same names, dyes them and marks them with the part's type, by which Unequip
 * finds them again. After either, the rules in SpineParts get their turn, first the part's own and
 * then those of the others. Animations go by track, and m_records remembers for each track its
 * loop, the exit still to be played and a request that came before there was a rig. SetBone brings
 * the rig and sets off such requests.
 */
#include "player/characters/CorvelleSkeletonAnimation.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "player/characters/SpineParts.h"

namespace Plumvine::Spine
{

TRELLIS_COMPONENT(CorvelleSkeletonAnimation);

namespace
{

constexpr float highlightOpacity = 0.6f;

struct HeadBonePositions
{
    // By head name and then bone name, with the bone's X as the value. The singleton shares it
    // among all skeletons.
    std::map<std::string, std::map<std::string, float>> ByHead;
};

SlotType SlotNamed(std::string_view name)
{
    // A name that the enum lacks counts as None, so callers need no separate case for it.
    return ParseEnum<SlotType>(name).value_or(SlotType::None);
}

bool IsOneOf(SlotType slot, std::initializer_list<SlotType> slots)
{
    return std::ranges::find(slots, slot) != slots.end();
}

bool IsBodySlot(SlotType slot, SlotCategory category)
{
    return SpineParts::For(PartsType::Body).HasSlot(slot) && CategoryOf(slot) == category;
}

bool IsSkinColorSlot(SlotType slot)
{
    using enum SlotType;
    return IsOneOf(slot, {Head, Eye_ULid_L, Eye_ULid_R, Eye_LLid_L, Eye_LLid_R, Top_Torso, One_Torso})
        || IsBodySlot(slot, SlotCategory::Normal);
}

bool IsSkinShadowColorSlot(SlotType slot)
{
    using enum SlotType;
    // Must come before the test by category below, which could otherwise count these four as skin
    // shadow. GetColor then treats them by the colours of the part.
    if (IsOneOf(slot, {Body_HandS_handedge_L, Body_HandS_handedge_R, Body_HandS_chinhand_L, Body_HandS_chinhand_R}))
        return false;
    return IsOneOf(slot, {HeadS, EyebrowS_L, EyebrowS_R, Eye_ULidS_L, Eye_ULidS_R, NoseS, MouthS, Top_TorsoS, One_TorsoS})
        || IsBodySlot(slot, SlotCategory::Shadow);
}

// Blush and stubble show only where the head is.
StencilMode StencilOf(std::string_view slotName)
{
    if (slotName == "Head")
        return StencilMode::Write;
    return slotName.starts_with("HeadSkin") || slotName.starts_with("HeadBeardSkin") ? StencilMode::Inside : StencilMode::Ignore;
}

std::string HeadNameOf(std::string name)
{
    constexpr std::string_view suffix = "_SkeletonData";
    // The search resumes where the suffix was cut out, as the rest has moved up to there.
    // "Girl_SkeletonData" becomes "Girl", the form in which SetBonePositionData must name the
    // head.
    for (auto found = name.find(suffix); found != std::string::npos; found = name.find(suffix, found))
        name.erase(found, suffix.size());
    return name;
}

// A slot's setup attachment goes with the last of what it wore.
void RemoveFrom(Skeleton::Slot& slot, std::function<bool(Attachment const&)> const& condition)
{
    if (slot.RemoveIf(condition) && !slot.Find(slot.SetupAttachment))
        slot.SetupAttachment.clear();
}

// Short enough names need no allocation, which counts while a script is replayed.
class LoopName
{
public:
    // A name of up to 59 characters fits with the five of "_Loop" into the 64 held inline. View
    // points into this object, so a temporary serves just for the call that it is passed to.
    explicit LoopName(std::string_view name) { fmt::format_to(std::back_inserter(m_text), "{}_Loop", name); }

    std::string_view View() const { return {m_text.data(), m_text.size()}; }

private:
    fmt::basic_memory_buffer<char, 64> m_text;
};

}

void CorvelleSkeletonAnimation::SetBonePositionData(std::string const& headName, std::map<std::string, float> const& bonePosDic)
{
    // Empty input is ignored and can't wipe what is known of a head. Otherwise the new positions
    // replace the head's whole map.
    if (!headName.empty() && !bonePosDic.empty())
        Singleton<HeadBonePositions>().ByHead[headName] = bonePosDic;
}

std::vector<std::string_view> CorvelleSkeletonAnimation::NORMAL_SLOT_DIC(PartsType type)
{
    std::vector<std::string_view> names;
    for (auto const slot : SpineParts::For(type).Slots())
    {
        if (CategoryOf(slot) == SlotCategory::Normal)
            names.push_back(EnumName(slot));
    }
    return names;
}

void CorvelleSkeletonAnimation::Equip(PartsType type, SkeletonAsset const& asset, Color mainColor, Color shadowColor)
{
    if (type == PartsType::Bone)
        return SetBone(asset);
    if (type == PartsType::None || !HasRig())
        return;

    // Comes before the null check, so equipping a null asset takes the part off.
    Unequip(type);
    if (!asset)
        return;
    // Set even when the asset has no attachments, because SetHeadBonePositionByHeadPartsName looks
    // up the bone positions by it.
    if (type == PartsType::Head)
        m_headName = HeadNameOf(asset->Name);
    if (asset->Attachments.empty())
        return;

    Attach(type, asset, mainColor, shadowColor);
    // The rules run after Attach and so find the new attachments in their slots.
    SpineParts::For(type).OnEquip(*this);
    for (auto const other : SpineParts::PartsTypes())
    {
        if (other != type)
            SpineParts::For(other).OnEquipOtherParts(type, *this);
    }
}

void CorvelleSkeletonAnimation::Attach(PartsType type, SkeletonAsset const& asset, Color mainColor, Color shadowColor)
{
    auto const bones = MapBones(*asset);
    for (auto const& data : asset->Attachments)
    {
        auto const& slotName = asset->Slots[data.Slot].Name;
        auto const dye = GetColor(type, slotName, mainColor, shadowColor);
        // Clear means that the slot is neither one of this part's nor a skin slot, and its
        // attachment is left out. A part colour that is itself Clear has the same effect.
        if (dye == Color::Clear())
            continue;
        // Looked up by name, because the slot numbers in the asset count its own slots and not the
        // rig's.
        auto* const slot = EditSkeleton().FindSlot(slotName);
        if (!slot)
        {
            Log::Error("[{0}] {1}을 찾을 수 없어 {2} 장착에 실패하였습니다.", asset->Name, slotName, data.Name);
            continue;
        }
        // If the asset has several attachments for one slot, the last becomes the one shown in the
        // setup pose.
        slot->SetupAttachment = data.Name;
        slot->Attach({asset, &data, data.IsWeighted() ? bones : std::vector<size_t>(), dye, StencilOf(slotName), static_cast<int>(type)});
    }
}

// A bone that the rig lacks keeps its number, as far as the rig has that many.
std::vector<size_t> CorvelleSkeletonAnimation::MapBones(SkeletonData const& part)
{
    auto const& rig = EditSkeleton().Data();
    std::vector<size_t> bones;
    for (auto const& bone : part.Bones)
    {
        auto const namesake = rig.FindBone(bone.Name);
        if (!namesake)
            Log::Warning("{0} - {1} - {2}", part.Name, rig.Name, bone.Name);
        // Adds one entry for each bone of the part, so that the part's bone numbers can index the
        // result. In a rig of 40 bones, an unmatched bone 12 stays 12, and an unmatched bone 45
        // becomes 39.
        bones.push_back(namesake.value_or(std::min(bones.size(), rig.Bones.size() - 1)));
    }
    return bones;
}

void CorvelleSkeletonAnimation::Unequip(PartsType type)
{
    if (type == PartsType::None || !HasRig())
        return;
    auto const& rule = SpineParts::For(type);
    // Goes by owner and not by slot name, since a slot may also hold attachments of other parts.
    for (auto& slot : EditSkeleton().Slots())
        RemoveFrom(slot, [type](Attachment const& attachment) { return attachment.Owner == static_cast<int>(type); });

    rule.OnUnequip(*this);
    for (auto const other : SpineParts::PartsTypes())
    {
        if (other != type)
            SpineParts::For(other).OnUnequipOtherParts(type, *this);
    }
}

// Empties the slots whoever owns the attachments. Unlike the overload for a part, it runs none of
// the SpineParts rules.
void CorvelleSkeletonAnimation::Unequip(std::span<std::string_view const> slotNames)
{
    for (auto const name : slotNames)
    {
        if (auto* const slot = HasRig() ? EditSkeleton().FindSlot(name) : nullptr)
        {
            slot->RemoveIf([](Attachment const&) { return true; });
            slot->SetupAttachment.clear();
        }
    }
}

void CorvelleSkeletonAnimation::UnequipAll(bool includeBone)
{
    // Sets the current rig anew, or none, in place of taking off part by part. The OnUnequip rules
    // are therefore not called from here.
    SetBone(includeBone || !HasRig() ? nullptr : EditSkeleton().Rig());
}

void CorvelleSkeletonAnimation::SetBone(SkeletonAsset rig)
{
    SetRig(std::move(rig));
    SetClipping({});
    // Requests made without a rig wait in the records, and this is the point where they can be
    // played.
    if (HasRig() && std::ranges::any_of(m_records, [](TrackRecord const& record) { return record.Reserved.has_value(); }))
        Run(PlayReservedAsync());
}

void CorvelleSkeletonAnimation::SetSkinColor(Color main, Color shadow)
{
    m_baseSkinMainColor = main;
    m_baseSkinShadowColor = shadow;
    Redye(
        [&](std::string_view slotName)
        {
            auto const slot = SlotNamed(slotName);
            return IsSkinColorSlot(slot) ? main : IsSkinShadowColorSlot(slot) ? shadow : Color::Clear();
        });
}

void CorvelleSkeletonAnimation::SetPartsColor(PartsType type, Color mainColor, Color shadowColor)
{
    // Uses the same GetColor as Attach, so skin, masks and highlights keep their own colours here
    // too. It goes by slot, whichever part owns the attachment.
    if (type != PartsType::None && type != PartsType::Bone)
        Redye([&](std::string_view slotName) { return GetColor(type, slotName, mainColor, shadowColor); });
}

// Reaches what is not on view too, such as closed lids. Clear leaves a slot as it is.
void CorvelleSkeletonAnimation::Redye(std::function<Color(std::string_view)> const& colourOf)
{
    if (!HasRig())
        return;
    auto& skeleton = EditSkeleton();
    for (size_t index = 0; index < skeleton.Slots().size(); ++index)
    {
        // Slots() and Data().Slots run in parallel, so one index gives both the attachments and
        // the slot's name.
        for (auto& attachment : skeleton.Slots()[index].Skin())
        {
            if (auto const colour = colourOf(skeleton.Data().Slots[index].Name); colour != Color::Clear())
                attachment.Dye = colour;
        }
    }
}

Color CorvelleSkeletonAnimation::GetColor(PartsType type, std::string_view slotName, Color mainColor, Color shadowColor) const
{
    auto const slot = SlotNamed(slotName);
    auto const category = SpineParts::For(type).HasSlot(slot) ? std::optional(CategoryOf(slot)) : std::nullopt;
    // The order of these cases decides. Eye whites and masks stay white and highlights keep their
    // fixed opacity, whatever the part's colours are. Skin slots come before the category check,
    // so they take the skin colour even when the part doesn't list them.
    if (slot == SlotType::Eye_W || category == SlotCategory::Mask)
        return Color::White();
    if (category == SlotCategory::Highlight)
        return Color::White().WithAlpha(highlightOpacity);
    if (IsSkinColorSlot(slot))
        return m_baseSkinMainColor;
    if (IsSkinShadowColorSlot(slot))
        return m_baseSkinShadowColor;
    if (!category)
        return Color::Clear();
    return category == SlotCategory::Shadow ? shadowColor : mainColor;
}

void CorvelleSkeletonAnimation::SetClipping(std::string_view clippingAttachmentName)
{
    for (auto const name : Clipping::NAMES)
    {
        auto* const slot = HasRig() ? EditSkeleton().FindSlot(name) : nullptr;
        // An empty name clears all the clipping slots. A given name is set only in the slot called
        // the same, and the others stay as they are.
        if (slot && (clippingAttachmentName.empty() || clippingAttachmentName == name))
            slot->SetupAttachment = clippingAttachmentName;
    }
}

void CorvelleSkeletonAnimation::SetHeadBonePositionByHeadPartsName()
{
    auto const& heads = Singleton<HeadBonePositions>().ByHead;
    auto const head = heads.find(m_headName);
    if (head == heads.end() || !HasRig())
        return;
    for (auto const& [name, x] : head->second)
    {
        // Only X changes, and bones that the rig lacks are passed over.
        if (auto* const bone = EditSkeleton().FindBone(name))
            bone->Base.X = x;
    }
}

void CorvelleSkeletonAnimation::PlayAnimation(
    std::string_view enter, std::string_view loop, std::string_view exit, bool sameCheck, int trackId, bool applyMixDuration)
{
    auto const track = static_cast<size_t>(trackId);
    // at() throws for a track that doesn't exist. A negative number ends there too, since the cast
    // makes it huge.
    auto& record = m_records.at(track);
    // A loop that was already asked for isn't started again. The facial track is exempt, and so is
    // a request without a loop.
    if (sameCheck && trackId != Const::TrackId::FACIAL && !loop.empty() && record.Loop == loop)
        return;

    // The newest request counts, so one that still waits for a rig is dropped here.
    record.Reserved.reset();
    if (!loop.empty())
        record.Loop = loop;
    if (!HasRig())
    {
        record.Reserved = {std::string(enter), std::string(loop), std::string(exit)};
        return;
    }

    // An exit begins in the pose of its loop, so it is of no use before the loop was reached.
    auto const* const current = Track(track).Current();
    // HasLoopEntry says that the last request had a loop to reach. If that had none, its exit is
    // kept and played.
    if (record.HasLoopEntry && !(current && current->Loops))
        record.PendingExit.clear();
    // Plays the exit of the former request, still held in PendingExit. The new exit may be stored
    // only afterwards, or it would play ahead of its own loop.
    PlayInTurn(track, enter, loop, applyMixDuration);
    record.PendingExit = exit;
}

void CorvelleSkeletonAnimation::PlayInTurn(size_t track, std::string_view enter, std::string_view loop, bool applyMixDuration)
{
    auto& record = m_records[track];
    auto const& rig = EditSkeleton().Data();
    // The order of play: the former exit, the new entry, the new loop. A name that the rig doesn't
    // know gives an empty place, which the loop below skips.
    std::array const clips{rig.FindAnimation(record.PendingExit), rig.FindAnimation(enter), rig.FindAnimation(loop)};
    record.HasLoopEntry = clips.back() != nullptr;

    auto isFirst = true;
    for (auto const& clip : clips)
    {
        if (!clip)
            continue;
        // Compares addresses, so only the clip in the third place repeats.
        auto const loops = &clip == &clips.back();
        // The first clip found replaces what the track plays, and the rest queue behind it. With
        // mixing, a clip of 1.2 seconds blends in over 0.6. If none is found, the track goes on as
        // it was.
        if (std::exchange(isFirst, false))
            EditTrack(track).Play(*clip, loops, applyMixDuration ? clip->Duration / 2 : 0);
        else
            EditTrack(track).Queue(*clip, loops);
    }
}

void CorvelleSkeletonAnimation::PlayAnimation(std::string_view enter, std::string_view loop, std::string_view exit, int trackId)
{
    PlayAnimation(enter, loop, exit, true, trackId, true);
}

void CorvelleSkeletonAnimation::PlayAnimation(std::string_view animationName, int trackId, bool sameCheck)
{
    PlayAnimation({}, LoopName(animationName).View(), {}, sameCheck, trackId, true);
    // The other track starts its remembered loop anew along with this one. The same-loop check is
    // off for it, as it would otherwise return at once.
    auto const otherTrack = trackId == Const::TrackId::MOTION ? Const::TrackId::FACIAL : Const::TrackId::MOTION;
    if (auto const loop = m_records[static_cast<size_t>(otherTrack)].Loop; !loop.empty())
        PlayAnimation({}, loop, {}, false, otherTrack, true);
}

void CorvelleSkeletonAnimation::PlayAnimation(std::string_view motionName, std::string_view faceName)
{
    // Both tracks start without a blend and without the same-loop check, so even the current pair
    // begins again.
    PlayAnimation({}, LoopName(motionName).View(), {}, false, Const::TrackId::MOTION, false);
    PlayAnimation({}, LoopName(faceName).View(), {}, false, Const::TrackId::FACIAL, false);
}

Task<> CorvelleSkeletonAnimation::PlayReservedAsync()
{
    // A request made later in this frame finds the rig, plays directly and clears its reservation,
    // so an older one can't override it here.
    co_await Frame::End(DestroyToken());
    for (int trackId = 0; trackId < Const::TRACK_COUNT; ++trackId)
    {
        // The copy is needed because PlayAnimation resets Reserved while it still reads the names.
        // The same-loop check must be off, since the record took over the loop's name when the
        // request was reserved.
        if (auto const request = m_records[static_cast<size_t>(trackId)].Reserved)
            PlayAnimation(request->Enter, request->Loop, request->Exit, false, trackId, true);
    }
}

}
