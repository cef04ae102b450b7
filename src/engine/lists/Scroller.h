#pragma once

#include "engine/base/Describe.h"
#include "engine/input/Handlers.h"
#include "engine/lists/ScrollMotion.h"
#include "engine/objects/Component.h"
#include "engine/objects/Signal.h"

#include <functional>

namespace Trellis
{

// What scroll views and lists have in common: the object is the viewport, and finger and wheel move a content along one axis of it. A drag
// along the other axis, or one that it has no room for, is left to the scroller around it.
class Scroller : public Component, public IDragHandler, public IScrollHandler
{
public:
    // With the normalized position, once the content is in place: after every move, and when content or viewport changed their size.
    Signal<double> PositionChanged;
    Signal<> DragEnded;

    Axis ScrollAxis() const { return m_axis; }
    float ViewportSize() const;
    virtual double ContentSize() const = 0;

    // How far the content has left through the start edge, and how much of it is still beyond the end edge.
    double Position() const { return m_motion.Position(); }
    double DistanceToEnd() const { return ContentSize() - ViewportSize() - Position(); }
    void SetPosition(double);
    void ScrollBy(double distance);

    // 1 at the start and 0 at the end, on either axis; beyond these while an end is stretched. 1 for a content that fits.
    double NormalizedPosition() const;
    void SetNormalizedPosition(double);

    // That of the content: a list that runs towards its end moves up or to the left.
    Vec2 Velocity() const;
    void SetVelocity(Vec2);

    ScrollMotion const& Motion() const { return m_motion; }
    bool IsDragging() const { return m_motion.IsDragging(); }
    bool IsSmoothScrolling() const { return m_motion.IsGliding(); }

    // Ends a fling and a smooth scroll. A drag goes on, and a stretched end still springs back.
    void StopMovement() { m_motion.Stop(); }

    // Whether finger and wheel move it; code always can.
    void SetScrollable(bool);

    // Lets a content that fits be pulled all the same.
    void SetAlwaysStretches(bool value) { m_alwaysStretches = value; }

    // Measures and places the content now instead of later in this frame.
    void Refresh();

    void OnPotentialDrag(PointerEvent&) override;
    bool WantsDrag(PointerEvent const&) const override;
    void OnBeginDrag(PointerEvent&) override;
    void OnDrag(PointerEvent&) override;
    void OnEndDrag(PointerEvent&) override;
    bool WantsScroll(PointerEvent const&) const override;
    void OnScroll(PointerEvent&) override;

    void Arrange() override { Refresh(); }

protected:
    explicit Scroller(Axis axis)
        : m_axis(axis)
    {
    }

    void Update() override;
    void OnDisabled() override;

    virtual void PlaceContent() = 0;
    virtual bool IsEndless() const { return false; }
    bool IsPlacingContent() const { return m_isPlacingContent; }

    // Runs work that calls back into the app. A scroll from in there moves the position alone, and the content follows afterwards.
    void WhilePlacingContent(std::function<void()> const& work);

    // To be called when the content changed its size; the shift keeps what is seen in its place.
    void Rebase(double shift = 0);

    // The target is asked again until it holds still, since placing the content may measure it anew.
    void JumpTo(std::function<double()> const& target);

    // A pair of lengths along and across the axis as x and y.
    Vec2 Oriented(float along, float across) const;

    ScrollMotion m_motion;

private:
    struct Extent
    {
        double Position = 0;
        double ContentSize = 0;
        float ViewportSize = 0;

        bool operator==(Extent const&) const = default;
    };

    bool HasRoom() const;
    float TowardsEnd(Vec2 contentMovement) const;
    void EndDrag();
    void PlaceContentOnce();
    void ReportPosition();

    Axis m_axis;
    bool m_scrollable = true;
    bool m_alwaysStretches = false;
    bool m_isPlacingContent = false;
    bool m_isReporting = false;
    Extent m_reported;

    TRELLIS_DESCRIBE(Scroller, m_axis, m_scrollable);
};

}
