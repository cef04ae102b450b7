#pragma once

#include "engine/drawing/StageRenderer.h"
#include "engine/skeleton/SkeletonPainter.h"

#include <array>

namespace Trellis
{

// Shows a skeleton on the stage and runs its tracks on the scaled clock. The pose is worked out when it is drawn or asked for, so any
// number of changes within a frame cost one.
class SkeletonAnimation : public StageRenderer
{
public:
    static constexpr size_t trackCount = 2;

    // Starts over with a fresh skeleton and empty tracks; with null, with none.
    void SetRig(std::shared_ptr<SkeletonData const>);
    bool HasRig() const { return m_skeleton != nullptr; }

    // The skeleton, posed as the tracks stand now. Null without a rig. Call Invalidate after changing it.
    Skeleton* GetSkeleton();
    void Invalidate();

    AnimationTrack const& Track(size_t index) const { return m_tracks.at(index); }
    void Advance(float seconds);

    // A hidden skeleton goes on moving.
    void SetVisible(bool);

    Color TintColor() const { return m_tintColor; }
    void SetTintColor(Color);

    void Paint(Renderer&) override;

protected:
    void Update() override;

    // These two are for changes: they mark the pose as out of date. There must be a rig.
    Skeleton& EditSkeleton();
    AnimationTrack& EditTrack(size_t index);

private:
    std::unique_ptr<Skeleton> m_skeleton;
    std::array<AnimationTrack, trackCount> m_tracks;
    SkeletonPainter m_painter;
    Color m_tintColor = Color::White();
    bool m_isVisible = true;
    bool m_isPoseStale = false;
};

}
