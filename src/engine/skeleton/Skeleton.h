#pragma once

#include "engine/skeleton/AnimationTrack.h"
#include "engine/skeleton/SkeletonData.h"

#include <functional>
#include <span>

namespace Trellis
{

// An attachment as one skeleton wears it. Geometry and pictures stay those of its source, which it keeps alive.
struct Attachment
{
    std::shared_ptr<SkeletonData const> Source;
    AttachmentData const* Data = nullptr;
    std::vector<size_t> Bones; // For a weighted mesh, the rig's bone for each bone of the source.
    Color Dye = Color::White();
    StencilMode Stencil = StencilMode::Ignore;
    int Owner = 0; // Tells its wearer what it came with.
};

// One figure on a rig: its own setup values and skin, and its pose. Changes to the former show at the next Pose.
class Skeleton
{
public:
    struct Bone
    {
        Vec2 Base; // The rig's position, until it is replaced. Animations add to it.
        Affine World; // To the skeleton's space.
    };

    class Slot
    {
    public:
        std::string SetupAttachment;
        Color SetupColour;

        // Looks in the figure's skin, then in the rig's. Null when neither has it.
        Attachment const* Find(std::string_view name) const;
        std::span<Attachment> Skin() { return m_skin; }
        // Replaces one of the same name.
        void Attach(Attachment);
        // True when any was removed.
        bool RemoveIf(std::function<bool(Attachment const&)> const&);

        Attachment const* Shown() const { return m_shown; }
        Color Colour() const { return m_colour; }

    private:
        friend class Skeleton;

        std::vector<Attachment> m_skin;
        std::vector<Attachment> m_rigSkin;
        Attachment const* m_shown = nullptr;
        Color m_colour;
    };

    // Throws InvalidOperation for data without bones.
    explicit Skeleton(std::shared_ptr<SkeletonData const> rig);
    Skeleton(Skeleton const&) = delete;
    Skeleton& operator=(Skeleton const&) = delete;

    SkeletonData const& Data() const { return *m_rig; }
    std::shared_ptr<SkeletonData const> const& Rig() const { return m_rig; }

    // In the order of the rig's.
    std::span<Bone> Bones() { return m_bones; }
    std::span<Slot> Slots() { return m_slots; }
    std::span<Slot const> Slots() const { return m_slots; }

    // Null for a name that the rig lacks.
    Bone* FindBone(std::string_view name);
    Slot* FindSlot(std::string_view name);

    // Works out bones and slots from the setup values and the tracks. Of two tracks that key a slot, the later one holds.
    void Pose(std::span<AnimationTrack const> tracks = {});

    // Replaces the vertices by those of what the slot shows, in the skeleton's space.
    void ComputeVertices(Slot const&, std::vector<Vec2>& vertices) const;

private:
    void PoseBones(std::span<AnimationTrack const>);
    void PoseSlots(AnimationTrack const&);

    std::shared_ptr<SkeletonData const> m_rig;
    std::vector<Bone> m_bones;
    std::vector<Slot> m_slots;
};

}
