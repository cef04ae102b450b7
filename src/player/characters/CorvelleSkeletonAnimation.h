#pragma once

#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/CharacterEnums.h"

#include <array>
#include <map>
#include <span>
#include <string>
#include <string_view>

namespace Plumvine::Spine
{

namespace Const
{

constexpr int TRACK_COUNT = SkeletonAnimation::trackCount;

namespace TrackId
{
constexpr int MOTION = 0;
constexpr int FACIAL = 1;
}

namespace Animation
{
constexpr std::string_view IDLE_MOTION_NAME = "Ani_Standing_001";
constexpr std::string_view IDLE_FACIAL_NAME = "Ani_Face_Normal_001";
constexpr std::string_view ICON_MOTION_NAME = "Ani_IconGen";
constexpr std::string_view ICON_FACIAL_NAME = "Ani_Face_IconGen";
}

}

namespace Clipping
{
constexpr std::array<std::string_view, 2> NAMES{"hatClipping", "hatClipping_back"};
}

using SkeletonAsset = std::shared_ptr<SkeletonData const>;

// A character put together from a rig and parts. The order is: rig, skin colour, parts, clipping, animations; Dress keeps it. The character
// holds on to the assets that it wears, and changes none of them.
class CorvelleSkeletonAnimation : public SkeletonAnimation
{
public:
    static constexpr Color defaultSkinShadow{0.5f, 0.5f, 0.5f, 1};

    // Where a head has its facial bones. It must be known before that head is equipped, and holds until the engine shuts down.
    static void SetBonePositionData(std::string const& headName, std::map<std::string, float> const& bonePosDic);

    // The names of the slots that a part of this type fills with its main drawing: neither shadow nor mask nor highlight.
    static std::vector<std::string_view> NORMAL_SLOT_DIC(PartsType);

    // A part replaces the one of its type. Without a rig, parts and clipping do nothing.
    void Equip(PartsType, SkeletonAsset const&, Color mainColor = Color::White(), Color shadowColor = Color::White());
    void Unequip(PartsType);
    void Unequip(std::span<std::string_view const> slotNames);
    void UnequipAll(bool includeBone);
    void SetBone(SkeletonAsset);

    void SetSkinColor(Color main, Color shadow);
    void SetPartsColor(PartsType, Color mainColor, Color shadowColor);
    // Clear for a slot that a part of this type may not fill.
    Color GetColor(PartsType, std::string_view slotName, Color mainColor, Color shadowColor) const;

    // Switches the named hat outline on, or with an empty name both off.
    void SetClipping(std::string_view clippingAttachmentName);
    void SetHeadBonePositionByHeadPartsName();

    // Plays the exit that the track's last request left, then enter, then loop; names that the rig lacks are skipped. With sameCheck, a
    // motion whose loop was the last one asked for is left running. Without a rig the request waits for one.
    void PlayAnimation(
        std::string_view enter, std::string_view loop, std::string_view exit, bool sameCheck, int trackId, bool applyMixDuration);
    void PlayAnimation(std::string_view enter, std::string_view loop, std::string_view exit, int trackId);
    // Plays the loop of this name, and starts the other track's loop again so that the two stay in step.
    void PlayAnimation(std::string_view animationName, int trackId, bool sameCheck);
    // Jumps to the loops of these names.
    void PlayAnimation(std::string_view motionName, std::string_view faceName);

    using SkeletonAnimation::EditSkeleton;

private:
    struct Request
    {
        std::string Enter;
        std::string Loop;
        std::string Exit;
    };

    struct TrackRecord
    {
        std::string Loop;
        std::string PendingExit;
        bool HasLoopEntry = false;
        std::optional<Request> Reserved;
    };

    void Attach(PartsType, SkeletonAsset const&, Color mainColor, Color shadowColor);
    std::vector<size_t> MapBones(SkeletonData const& part);
    void Redye(std::function<Color(std::string_view slotName)> const& colourOf);
    void PlayInTurn(size_t track, std::string_view enter, std::string_view loop, bool applyMixDuration);
    Task<> PlayReservedAsync();

    std::array<TrackRecord, trackCount> m_records;
    Color m_baseSkinMainColor = Color::White();
    Color m_baseSkinShadowColor = defaultSkinShadow;
    std::string m_headName;
};

}
