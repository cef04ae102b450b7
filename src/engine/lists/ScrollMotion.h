#pragma once

#include <optional>

namespace Trellis
{

// The physics of scrolling along one axis. The position is how far the viewport lies from the start of the content; it rests between 0
// and the range, and distances and speeds count towards the end.
class ScrollMotion
{
public:
    struct Limits
    {
        double Range = 0;
        float ViewportSize = 0;
        bool IsEndless = false;
    };

    double Position() const { return m_position; }
    double Range() const { return m_limits.Range; }
    double Clamp(double position) const;

    // Negative before the start, positive beyond the end.
    double Overshoot() const { return m_position - Clamp(m_position); }

    float Speed() const { return m_speed; }
    bool IsDragging() const { return m_isDragging; }
    bool IsGliding() const { return m_glide.has_value(); }
    bool GlideEndsWithin(float seconds) const { return m_glide && m_glide->Elapsed + seconds >= m_glide->Seconds; }
    bool IsMoving() const;

    // Where the wheel is taking the content: 1, -1, or 0 when it is not.
    int WheelDirection() const { return m_glide ? m_glide->WheelDirection : 0; }

    // The content changed under the viewport. Whatever is under way goes on from the shifted position, which ends no further outside the
    // new limits than it lay outside the old ones.
    void Rebase(double shift, Limits const&);

    // Leaves speed and glide as they are.
    void MoveTo(double position) { m_position = Clamp(position); }

    void SetSpeed(float);
    void CancelGlide() { m_glide.reset(); }
    void Stop();

    void BeginDrag();
    void DragBy(double distance);
    void EndDrag();

    void GlideTo(double target, float seconds);
    void Retarget(double target);
    void TurnWheel(double distance);

    void Step(float seconds);

private:
    struct Glide
    {
        double From = 0;
        double To = 0;
        float Seconds = 0;
        float Elapsed = 0;
        int WheelDirection = 0;
    };

    void FollowFinger(float seconds);
    void StepGlide(float seconds);
    void SpringBack(float seconds);
    void Coast(float seconds);

    Limits m_limits;
    double m_position = 0;
    double m_draggedThisFrame = 0;
    float m_speed = 0;
    bool m_isDragging = false;
    std::optional<Glide> m_glide;
};

}
