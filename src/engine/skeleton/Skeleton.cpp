/*
 * Turns setup values and animation tracks into world transforms for bones and a shown attachment
 * and colour for slots. Pose does the bones first, resets the slots to their setup, then lets the
 * tracks overwrite them in order. ComputeVertices reads the result and needs a Pose after any
 * change to be up to date. A slot's shown attachment points into one of its two skins, so changes
 * to the figure's skin clear it until the next Pose.
 */
#include "engine/skeleton/Skeleton.h"

#include "engine/base/Errors.h"

#include <numeric>

namespace Trellis
{

Attachment const* Skeleton::Slot::Find(std::string_view name) const
{
    if (name.empty())
        return nullptr;
    // The figure's skin comes first, so an attachment there hides one of the same name in the
    // rig's.
    for (auto const* const skin : {&m_skin, &m_rigSkin})
    {
        for (auto const& attachment : *skin)
        {
            if (attachment.Data->Name == name)
                return &attachment;
        }
    }
    return nullptr;
}

void Skeleton::Slot::Attach(Attachment attachment)
{
    RemoveIf([&](Attachment const& other) { return other.Data->Name == attachment.Data->Name; });
    // RemoveIf clears this only when it removed something, but the push below may move the
    // elements as well, so the pointer has to go in either case.
    m_shown = nullptr;
    m_skin.push_back(std::move(attachment));
}

bool Skeleton::Slot::RemoveIf(std::function<bool(Attachment const&)> const& condition)
{
    // When nothing was erased no element has moved, so what is shown stays valid.
    if (std::erase_if(m_skin, condition) == 0)
        return false;
    m_shown = nullptr;
    return true;
}

Skeleton::Skeleton(std::shared_ptr<SkeletonData const> rig)
    : m_rig(std::move(rig))
    , m_bones(m_rig->Bones.size())
    , m_slots(m_rig->Slots.size())
{
    if (m_bones.empty())
        throw InvalidOperation(m_rig->Name + " is no rig: it has no bones");
    for (size_t index = 0; index < m_bones.size(); ++index)
        m_bones[index].Base = m_rig->Bones[index].Position;
    for (size_t index = 0; index < m_slots.size(); ++index)
    {
        m_slots[index].SetupAttachment = m_rig->Slots[index].Attachment;
        m_slots[index].SetupColour = m_rig->Slots[index].Colour;
    }

    // The rig's own attachments already count in the rig's bones, so their map is 0, 1, 2 and so
    // on. ComputeVertices can then treat them like attachments from another source.
    std::vector<size_t> ownBones(m_bones.size());
    std::iota(ownBones.begin(), ownBones.end(), 0);
    // The pointer goes into the rig's list; the shared Source keeps that list alive.
    for (auto const& attachment : m_rig->Attachments)
        m_slots[attachment.Slot].m_rigSkin.push_back({.Source = m_rig, .Data = &attachment, .Bones = ownBones});
    // Gives the transforms and shown attachments real values before anyone reads them.
    Pose();
}

Skeleton::Bone* Skeleton::FindBone(std::string_view name)
{
    auto const index = m_rig->FindBone(name);
    return index ? &m_bones[*index] : nullptr;
}

Skeleton::Slot* Skeleton::FindSlot(std::string_view name)
{
    auto const index = m_rig->FindSlot(name);
    return index ? &m_slots[*index] : nullptr;
}

void Skeleton::Pose(std::span<AnimationTrack const> tracks)
{
    PoseBones(tracks);
    // Starting from the setup leaves nothing behind from a clip that no longer plays, and finds
    // the shown attachment again after a change of skin.
    for (auto& slot : m_slots)
    {
        slot.m_shown = slot.Find(slot.SetupAttachment);
        slot.m_colour = slot.SetupColour;
    }
    for (auto const& track : tracks)
        PoseSlots(track);
}

void Skeleton::PoseBones(std::span<AnimationTrack const> tracks)
{
    // One pass is enough because parents stand before their children: the parent's World below was
    // worked out earlier in this same loop.
    for (size_t index = 0; index < m_bones.size(); ++index)
    {
        auto const& setup = m_rig->Bones[index];
        BoneOffset local{m_bones[index].Base, setup.Rotation};
        for (auto const& track : tracks)
        {
            auto const offset = track.OffsetOf(index);
            // Tracks add up, whatever their order: a setup rotation of 10 with offsets of 5 and 20
            // gives 35, and scales of 2 and 0.5 give 1.
            local = {local.Translation + offset.Translation, local.Rotation + offset.Rotation, local.Scale * offset.Scale};
        }
        auto const toParent = Affine::From(local.Translation, local.Rotation, local.Scale);
        m_bones[index].World = setup.Parent ? m_bones[*setup.Parent].World * toParent : toParent;
    }
}

// Colours fade over from earlier entries; attachments are those of the current entry alone.
void Skeleton::PoseSlots(AnimationTrack const& track)
{
    // Entries that are fading out are visited too, so a slot that only they colour still fades
    // back to its setup.
    for (auto const& entry : track.Playing())
    {
        for (auto const& timelines : entry.Clip->Slots)
        {
            auto& slot = m_slots[timelines.Slot];
            // A clip without colour keys leaves the slot alone, which preserves the colour of an
            // earlier track.
            if (!timelines.Colour.Keys.empty())
                slot.m_colour = track.ColourOf(timelines.Slot, slot.SetupColour);
            // KeyAt needs at least one key, so the test for an empty timeline must come first.
            if (!timelines.Attachment.Keys.empty() && &entry == track.Current())
                slot.m_shown = slot.Find(timelines.Attachment.KeyAt(entry.ClipTime()).Value);
        }
    }
}

void Skeleton::ComputeVertices(Slot const& slot, std::vector<Vec2>& vertices) const
{
    vertices.clear();
    auto const* const shown = slot.Shown();
    if (!shown)
        return;
    if (!shown->Data->IsWeighted())
    {
        // The index comes from the slot's address, so the argument must be an element of this
        // skeleton's own list and not a copy.
        auto const& bone = m_bones[m_rig->Slots[static_cast<size_t>(&slot - m_slots.data())].Bone];
        for (auto const& influence : shown->Data->Influences)
            vertices.push_back(bone.World.Apply(influence.Position));
        return;
    }

    // The influences of all vertices lie in one run, and the counts cut it up: counts of 2 and 1
    // give the first vertex influences 0 and 1, and the second influence 2.
    auto influence = shown->Data->Influences.begin();
    for (auto const count : shown->Data->InfluenceCounts)
    {
        // Starts at zero and sums the weighted positions. Influences name bones of the source,
        // which the attachment's Bones turn into bones of this rig.
        auto& vertex = vertices.emplace_back();
        for (auto const end = influence + count; influence != end; ++influence)
            vertex += m_bones[shown->Bones[influence->Bone]].World.Apply(influence->Position) * influence->Weight;
    }
}

}
