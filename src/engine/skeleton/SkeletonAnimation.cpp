/*
 * Ties a skeleton and its tracks to the frame loop. Update advances the tracks, and any change
 * sets a stale flag and asks for a redraw. GetSkeleton, which Paint goes through, poses when that
 * flag is set.
 */
#include "engine/skeleton/SkeletonAnimation.h"

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"

namespace Trellis
{

void SkeletonAnimation::SetRig(std::shared_ptr<SkeletonData const> rig)
{
    m_skeleton = rig ? std::make_unique<Skeleton>(std::move(rig)) : nullptr;
    // Entries point at clips whose bone lists must fit the skeleton, so they cannot stay when the
    // rig changes.
    m_tracks = {};
    Invalidate();
}

Skeleton* SkeletonAnimation::GetSkeleton()
{
    // Without a skeleton the flag is left as it is.
    if (m_skeleton && std::exchange(m_isPoseStale, false))
        m_skeleton->Pose(m_tracks);
    return m_skeleton.get();
}

void SkeletonAnimation::Invalidate()
{
    // Set while hidden too, so the pose is brought up to date once the figure is shown; SetVisible
    // then asks for the drawing.
    m_isPoseStale = true;
    if (m_isVisible && !IsDestroyed())
        Node().InvalidateDrawing();
}

void SkeletonAnimation::Advance(float seconds)
{
    for (auto& track : m_tracks)
    {
        // A track at rest does not invalidate, so a finished figure is neither posed nor redrawn
        // again.
        if (seconds <= 0 || !track.IsMoving())
            continue;
        track.Advance(seconds);
        Invalidate();
    }
}

void SkeletonAnimation::SetVisible(bool isVisible)
{
    if (std::exchange(m_isVisible, isVisible) != isVisible)
        Node().InvalidateDrawing();
}

void SkeletonAnimation::SetTintColor(Color colour)
{
    if (std::exchange(m_tintColor, colour) != colour)
        Node().InvalidateDrawing();
}

void SkeletonAnimation::Paint(Renderer& renderer)
{
    if (m_isVisible && m_skeleton)
        m_painter.Paint(renderer, *GetSkeleton(), m_tintColor);
}

void SkeletonAnimation::Update()
{
    Advance(Time::Delta());
}

Skeleton& SkeletonAnimation::EditSkeleton()
{
    // Marked before the caller makes its change, which works because posing waits for the next
    // GetSkeleton. A change made through the reference after that needs another Invalidate.
    Invalidate();
    return *m_skeleton;
}

AnimationTrack& SkeletonAnimation::EditTrack(size_t index)
{
    Invalidate();
    return m_tracks.at(index);
}

}
