/*
 * Builds, inverts and applies plane transforms, and eases a value towards a target over successive
 * steps. The transforms are pure values; SmoothDamp keeps its state in the caller's velocity,
 * which must be passed back unchanged at the next step.
 */
#include "engine/base/Geometry.h"

#include <numbers>

namespace Trellis
{

Affine Affine::From(Vec2 position, float degrees, Vec2 scale)
{
    if (degrees == 0)
        return {scale.X, 0, 0, scale.Y, position.X, position.Y};
    auto const radians = degrees * std::numbers::pi_v<float> / 180;
    auto const cos = std::cos(radians);
    auto const sin = std::sin(radians);
    return {cos * scale.X, -sin * scale.Y, sin * scale.X, cos * scale.Y, position.X, position.Y};
}

Rect Affine::BoundsOf(Rect rect) const
{
    auto const center = Apply(rect.Center());
    // Absolute values give the half extents of the upright box around the turned rectangle: a
    // quarter turn makes 4 by 2 into 2 by 4.
    Vec2 const half{(std::abs(A * rect.Width) + std::abs(B * rect.Height)) / 2, (std::abs(C * rect.Width) + std::abs(D * rect.Height)) / 2};
    return Rect::FromCorners(center - half, center + half);
}

std::optional<Affine> Affine::Inverse() const
{
    auto const determinant = A * D - B * C;
    // Refuses zero, and also subnormal, infinite and NaN determinants, whose quotients would be
    // useless.
    if (!std::isnormal(determinant))
        return std::nullopt;
    Affine inverse{D / determinant, -B / determinant, -C / determinant, A / determinant};
    // The offset has to be undone in the source's coordinates, so the negated move passes through
    // the inverted matrix first.
    auto const origin = inverse.ApplyToVector({-X, -Y});
    inverse.X = origin.X;
    inverse.Y = origin.Y;
    return inverse;
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime)
{
    // The lower bound keeps a smoothTime of 0 from dividing by zero.
    auto const frequency = 2 / std::max(smoothTime, 1e-4f);
    auto const decay = std::exp(-frequency * deltaTime);
    auto const distance = current - target;
    auto const push = (velocity + frequency * distance) * deltaTime;
    auto const remaining = (distance + push) * decay;
    // Opposite signs mean that the step crossed the target; it then stops there instead of
    // swinging back.
    if (remaining * distance < 0)
    {
        velocity = 0;
        return target;
    }
    velocity = (velocity - frequency * push) * decay;
    return target + remaining;
}

}
