#pragma once

#include "engine/drawing/Material.h"
#include "engine/skeleton/Animation.h"

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis
{

class Texture;

struct BoneData
{
    std::string Name;
    std::optional<size_t> Parent;
    Vec2 Position;
    float Rotation = 0;
};

struct SlotData
{
    std::string Name;
    size_t Bone = 0;
    Color Colour = Color::White();
    std::string Attachment;
};

struct AtlasPage
{
    std::string Image;
    BlendMode Blend = BlendMode::Normal;
    std::shared_ptr<Texture> Picture;
};

// A textured mesh, or a convex outline that clips the slots from its own up to ClipEnd.
struct AttachmentData
{
    // Where one bone wants a vertex, in that bone's space.
    struct Influence
    {
        size_t Bone = 0;
        Vec2 Position;
        float Weight = 1;
    };

    std::string Name;
    size_t Slot = 0;

    // Without counts there is one influence a vertex, and its bone is that of the slot.
    std::vector<Influence> Influences;
    std::vector<uint8_t> InfluenceCounts;

    size_t Page = 0;
    std::vector<Vec2> Uvs;
    std::vector<uint16_t> Triangles;

    std::optional<std::string> ClipEnd;

    bool IsMesh() const { return !ClipEnd; }
    bool IsWeighted() const { return !InfluenceCounts.empty(); }
};

// A rig or a part as its file has it; docs/skeletons.md tells the format. It is loaded as an asset, shared, and never changed. Of a
// part's bones and slots only the names count.
struct SkeletonData
{
    template<class T>
    using ByName = std::map<std::string, T, std::less<>>;

    // The pages get no pictures here. Throws JsonError, which names the place. Safe on any thread.
    static SkeletonData Parse(std::string_view json);

    std::optional<size_t> FindBone(std::string_view name) const;
    std::optional<size_t> FindSlot(std::string_view name) const;
    Animation const* FindAnimation(std::string_view name) const;

    std::string Name;
    std::vector<AtlasPage> Pages;
    std::vector<BoneData> Bones; // Parents come first.
    std::vector<SlotData> Slots;
    std::vector<size_t> DrawOrder;
    std::vector<AttachmentData> Attachments; // Those of the last skin.
    ByName<Animation> Animations;
    ByName<size_t> BoneIndices;
    ByName<size_t> SlotIndices;
};

}
