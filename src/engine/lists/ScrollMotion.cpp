#include "engine/lists/ScrollMotion.h"

#include <algorithm>
#include <cmath>

namespace Trellis
{

namespace
{

constexpr double friction = 2.2; // A fling travels its speed divided by this.
constexpr double springRate = 14;
constexpr double stretchiness = 0.55;
constexpr double fingerMemorySeconds = 0.04;
constexpr double restingSpeed = 20;
constexpr double restingDistance = 0.5;
constexpr float maximumSpeed = 16000;
constexpr float wheelSeconds = 0.2f;

// How far the content follows a finger that has gone so far past the edge: ever less, and never a whole viewport.
double Stretch(double pull, double viewport)
{
    return pull * stretchiness / (1 + std::abs(pull) * stretchiness / viewport);
}

double PullOf(double stretch, double viewport)
{
    return stretch / stretchiness / std::max(1 - std::abs(stretch) / viewport, 0.01);
}

}

double ScrollMotion::Clamp(double position) const
{
    return m_limits.IsEndless ? position : std::clamp(position, 0.0, m_limits.Range);
}

bool ScrollMotion::IsMoving() const
{
    return m_isDragging || m_glide || m_speed != 0 || Overshoot() != 0;
}

void ScrollMotion::Rebase(double shift, Limits const& limits)
{
    auto const overshoot = Overshoot();
    m_limits = limits;
    m_position += shift;
    m_position = Clamp(m_position) + std::clamp(Overshoot(), std::min(overshoot, 0.0), std::max(overshoot, 0.0));
    if (m_glide)
    {
        m_glide->From += shift;
        m_glide->To += shift;
    }
}

void ScrollMotion::SetSpeed(float speed)
{
    m_speed = std::clamp(speed, -maximumSpeed, maximumSpeed);
    if (speed != 0)
        CancelGlide();
}

void ScrollMotion::Stop()
{
    m_speed = 0;
    CancelGlide();
}

void ScrollMotion::BeginDrag()
{
    Stop();
    m_isDragging = true;
    m_draggedThisFrame = 0;
}

void ScrollMotion::DragBy(double distance)
{
    auto const viewport = std::max(m_limits.ViewportSize, 1.0f);
    auto const finger = Clamp(m_position) + PullOf(Overshoot(), viewport) + distance;
    auto const position = Clamp(finger) + Stretch(finger - Clamp(finger), viewport);
    m_draggedThisFrame += position - m_position;
    m_position = position;
}

void ScrollMotion::EndDrag()
{
    m_isDragging = false;
}

void ScrollMotion::GlideTo(double target, float seconds)
{
    m_speed = 0;
    m_glide = Glide{.From = m_position, .To = target, .Seconds = seconds};
}

void ScrollMotion::Retarget(double target)
{
    if (m_glide)
        m_glide->To = target;
}

// The last turn may aim beyond the end, so that it also reveals what is added there on the way.
void ScrollMotion::TurnWheel(double distance)
{
    if (m_isDragging || distance == 0)
        return;
    auto const direction = distance > 0 ? 1 : -1;
    GlideTo(Clamp(WheelDirection() == direction ? m_glide->To : m_position) + distance, wheelSeconds);
    m_glide->WheelDirection = direction;
}

void ScrollMotion::Step(float seconds)
{
    if (seconds <= 0)
        return;
    auto const leavesLimits = Clamp(m_position + m_speed * seconds) == m_position;
    if (m_isDragging)
        FollowFinger(seconds);
    else if (m_glide)
        StepGlide(seconds);
    else if (Overshoot() != 0 || leavesLimits)
        SpringBack(seconds);
    else
        Coast(seconds);
}

void ScrollMotion::FollowFinger(float seconds)
{
    auto const speed = std::exchange(m_draggedThisFrame, 0) / seconds;
    CancelGlide();
    SetSpeed(static_cast<float>(std::lerp(speed, m_speed, std::exp(-seconds / fingerMemorySeconds))));
}

void ScrollMotion::StepGlide(float seconds)
{
    m_glide->Elapsed += seconds;
    auto const target = Clamp(m_glide->To);
    if (m_glide->Elapsed >= m_glide->Seconds)
    {
        m_position = target;
        CancelGlide();
        return;
    }
    auto const remaining = 1.0 - m_glide->Elapsed / m_glide->Seconds;
    m_position = std::lerp(target, m_glide->From, remaining * remaining * remaining);
}

// A critically damped spring, solved exactly so that it looks the same at every frame rate.
void ScrollMotion::SpringBack(float seconds)
{
    auto const edge = Clamp(m_position);
    auto const offset = m_position - edge;
    auto const drive = m_speed + springRate * offset;
    auto const decay = std::exp(-springRate * seconds);
    m_position = edge + (offset + drive * seconds) * decay;
    m_speed = static_cast<float>((m_speed - springRate * drive * seconds) * decay);
    if (std::abs(m_position - edge) < restingDistance && std::abs(m_speed) < restingSpeed)
    {
        m_position = edge;
        m_speed = 0;
    }
}

// Stops at the edge with the speed that is left, which the spring takes up in the next step.
void ScrollMotion::Coast(float seconds)
{
    auto const decay = std::exp(-friction * seconds);
    m_position = Clamp(m_position + m_speed * (1 - decay) / friction);
    m_speed = std::abs(m_speed * decay) < restingSpeed ? 0 : static_cast<float>(m_speed * decay);
}

}
