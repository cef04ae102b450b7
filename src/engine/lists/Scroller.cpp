/*
 * Turns drags, wheel turns and calls from code into movement of one content along one axis. The
 * input handlers feed m_motion, which Update steps and then refreshes, whereas jumps from code
 * place the content at once. Both ways end in ReportPosition, which raises PositionChanged after
 * the placing. The flags m_isPlacingContent and m_isReporting keep calls made by app code inside
 * these steps from starting them again.
 */
#include "engine/lists/Scroller.h"

#include "engine/base/Guards.h"
#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"

namespace Trellis
{

TRELLIS_COMPONENT(Scroller, .Brings = "Clip");

namespace
{

constexpr float wheelNotch = 180;
constexpr float flingSpeed = 300; // A touch on a content that is faster than this only means to stop it.
// Caps the loops of JumpTo and ReportPosition, which would not end if the target or a listener
// moved the position in every round.
constexpr int settlingRounds = 8;

}

// A listener may destroy the scroller in the middle of any change, which then runs to its end over an empty viewport.
float Scroller::ViewportSize() const
{
    return IsDestroyed() ? 0 : Node().Size()[m_axis];
}

void Scroller::SetPosition(double position)
{
    JumpTo([position] { return position; });
}

void Scroller::ScrollBy(double distance)
{
    m_motion.CancelGlide();
    m_motion.MoveTo(Position() + distance);
    Refresh();
}

double Scroller::NormalizedPosition() const
{
    // With a range of 800, position 200 gives 0.75 and an overshoot to 880 gives -0.1.
    return m_motion.Range() > 0 ? 1 - Position() / m_motion.Range() : 1;
}

void Scroller::SetNormalizedPosition(double position)
{
    JumpTo([this, position] { return (1 - position) * m_motion.Range(); });
}

Vec2 Scroller::Velocity() const
{
    return m_axis == Axis::Vertical ? Vec2{0, m_motion.Speed()} : Vec2{-m_motion.Speed(), 0};
}

void Scroller::SetVelocity(Vec2 velocity)
{
    m_motion.SetSpeed(TowardsEnd(velocity));
}

void Scroller::SetScrollable(bool value)
{
    m_scrollable = value;
    if (!value)
        EndDrag();
}

void Scroller::Refresh()
{
    PlaceContentOnce();
    ReportPosition();
}

void Scroller::OnPotentialDrag(PointerEvent& event)
{
    // The speed has to be tested before it is set to zero below.
    if (std::abs(m_motion.Speed()) > flingSpeed)
        event.IsEligibleForClick = false;
    m_motion.SetSpeed(0);
}

bool Scroller::WantsDrag(PointerEvent const& event) const
{
    return HasRoom() && event.DragAxis() == m_axis;
}

void Scroller::OnBeginDrag(PointerEvent&)
{
    if (HasRoom())
        m_motion.BeginDrag();
}

void Scroller::OnDrag(PointerEvent& event)
{
    if (IsDragging())
        m_motion.DragBy(TowardsEnd(event.DeltaIn(Node())));
}

void Scroller::OnEndDrag(PointerEvent&)
{
    EndDrag();
}

// Most mice have one wheel, which moves a horizontal strip too unless something around the strip scrolls vertically.
bool Scroller::WantsScroll(PointerEvent const& event) const
{
    if (!HasRoom())
        return false;
    auto const wheelAxis = std::abs(event.ScrollDelta.X) > std::abs(event.ScrollDelta.Y) ? Axis::Horizontal : Axis::Vertical;
    if (wheelAxis == m_axis || m_axis == Axis::Vertical)
        return wheelAxis == m_axis;
    for (auto const* node = Node().Parent(); node; node = node->Parent())
    {
        if (auto const outer = node->Find<Scroller>(); outer && outer->m_axis == Axis::Vertical && outer->HasRoom())
            return false;
    }
    return true;
}

void Scroller::OnScroll(PointerEvent& event)
{
    if (!HasRoom())
        return;
    auto const notches = event.ScrollDelta;
    auto const isSideways = m_axis == Axis::Horizontal && std::abs(notches.X) > std::abs(notches.Y);
    // A Y of -1 moves 180 towards the end, on a horizontal strip too; X counts only there, and
    // only if it outweighs Y.
    m_motion.TurnWheel((isSideways ? notches.X : -notches.Y) * wheelNotch);
}

void Scroller::Update()
{
    // A row that forwards its drag may be recycled before it can forward the end.
    if (!Input::IsPointerDown())
        EndDrag();
    if (!m_motion.IsMoving())
        return;
    m_motion.Step(Time::UnscaledDelta());
    Refresh();
}

void Scroller::OnDisabled()
{
    // Goes to the motion directly, so a drag cut off by disabling does not raise DragEnded.
    m_motion.EndDrag();
    m_motion.Stop();
}

void Scroller::WhilePlacingContent(std::function<void()> const& work)
{
    // Restores the former value instead of false, so that a nested call leaves the flag set for
    // the outer one.
    Finally const restore([this, wasPlacing = std::exchange(m_isPlacingContent, true)] { m_isPlacingContent = wasPlacing; });
    work();
}

void Scroller::Rebase(double shift)
{
    auto const viewport = ViewportSize();
    // A content of 1200 in a viewport of 500 gives a range of 700; one that fits gives 0 instead
    // of a negative range.
    m_motion.Rebase(shift, {.Range = std::max(ContentSize() - viewport, 0.0), .ViewportSize = viewport, .IsEndless = IsEndless()});
}

void Scroller::JumpTo(std::function<double()> const& target)
{
    m_motion.CancelGlide();
    // SetNormalizedPosition computes its target from the range, so the limits must be current
    // before the first round.
    Rebase();
    for (int round = 0; round < settlingRounds; ++round)
    {
        m_motion.MoveTo(target());
        PlaceContentOnce();
        // Placing may change the range: for normalized 0, a move to 700 is repeated when the range
        // has grown to 900.
        if (IsDestroyed() || m_motion.Clamp(target()) == Position())
            break;
    }
    ReportPosition();
}

Vec2 Scroller::Oriented(float along, float across) const
{
    return m_axis == Axis::Horizontal ? Vec2{along, across} : Vec2{across, along};
}

bool Scroller::HasRoom() const
{
    return m_scrollable && IsEnabled() && (m_motion.Range() > 0 || IsEndless() || m_alwaysStretches);
}

float Scroller::TowardsEnd(Vec2 contentMovement) const
{
    return m_axis == Axis::Vertical ? contentMovement.Y : -contentMovement.X;
}

void Scroller::EndDrag()
{
    if (!IsDragging())
        return;
    m_motion.EndDrag();
    DragEnded();
}

void Scroller::PlaceContentOnce()
{
    if (!m_isPlacingContent && !IsDestroyed())
        WhilePlacingContent([this] { PlaceContent(); });
}

// A listener may scroll. All hear of that after they have heard of the position before it.
void Scroller::ReportPosition()
{
    if (m_isPlacingContent || m_isReporting)
        return;
    auto const reporting = Hold(m_isReporting);
    for (int round = 0; round < settlingRounds && !IsDestroyed(); ++round)
    {
        Extent const extent{Position(), ContentSize(), ViewportSize()};
        // Stored before the signal, so a listener's scroll shows up as a difference in the next
        // round. The sizes count too: the same position in a resized viewport is reported again.
        if (std::exchange(m_reported, extent) == extent)
            return;
        PositionChanged(NormalizedPosition());
    }
}

}
