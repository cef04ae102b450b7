/*
 * Provides the value types and small pure functions for positions, sizes, rectangles and plane
 * transforms. Rect stores a corner and a size and derives its other edges, so operations on edges
 * go through FromCorners. Rectangles with a negative size are not rejected: they pass through the
 * calculations, and IsEmpty recognises them. Affine maps points and composes with other maps.
 * Equality is exact throughout; Approximately allows for rounding.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <optional>

// Throughout the engine x grows to the right and y upwards.
namespace Trellis
{

// Selects a component of Vec2 through its index operator, so that one piece of code can serve both
// directions.
enum class Axis
{
    Horizontal,
    Vertical,
};

struct Vec2
{
    float X = 0;
    float Y = 0;

    constexpr float& operator[](Axis axis) { return axis == Axis::Horizontal ? X : Y; }
    constexpr float operator[](Axis axis) const { return axis == Axis::Horizontal ? X : Y; }
    float Length() const { return std::hypot(X, Y); }

    constexpr Vec2 operator-() const { return {-X, -Y}; }
    constexpr Vec2 operator+(Vec2 other) const { return {X + other.X, Y + other.Y}; }
    constexpr Vec2 operator-(Vec2 other) const { return {X - other.X, Y - other.Y}; }
    // Multiplies component by component, as for a scale; this is not a dot product.
    constexpr Vec2 operator*(Vec2 other) const { return {X * other.X, Y * other.Y}; }
    constexpr Vec2 operator*(float factor) const { return {X * factor, Y * factor}; }
    constexpr Vec2 operator/(float divisor) const { return {X / divisor, Y / divisor}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    bool operator==(Vec2 const&) const = default;
};

struct Vec3
{
    float X = 0;
    float Y = 0;
    float Z = 0;

    constexpr Vec2 XY() const { return {X, Y}; }

    constexpr Vec3 operator-() const { return {-X, -Y, -Z}; }
    constexpr Vec3 operator+(Vec3 other) const { return {X + other.X, Y + other.Y, Z + other.Z}; }
    constexpr Vec3 operator-(Vec3 other) const { return {X - other.X, Y - other.Y, Z - other.Z}; }
    constexpr Vec3 operator*(float factor) const { return {X * factor, Y * factor, Z * factor}; }
    bool operator==(Vec3 const&) const = default;
};

struct Vec4
{
    float X = 0;
    float Y = 0;
    float Z = 0;
    float W = 0;

    bool operator==(Vec4 const&) const = default;
};

struct PixelSize
{
    int Width = 0;
    int Height = 0;

    constexpr Vec2 ToVec2() const { return {static_cast<float>(Width), static_cast<float>(Height)}; }
    bool operator==(PixelSize const&) const = default;
};

// Distances from the four edges of a rectangle. Horizontal and Vertical are the totals that
// Rect::Inset takes off the width and height.
struct Insets
{
    float Left = 0;
    float Top = 0;
    float Right = 0;
    float Bottom = 0;

    constexpr float Horizontal() const { return Left + Right; }
    constexpr float Vertical() const { return Top + Bottom; }
    bool operator==(Insets const&) const = default;
};

// X and Y are the lower left corner.
struct Rect
{
    float X = 0;
    float Y = 0;
    float Width = 0;
    float Height = 0;

    // The corners are not sorted: a max below min gives a negative size, which Intersection relies
    // on to express "no overlap".
    static constexpr Rect FromCorners(Vec2 min, Vec2 max) { return {min.X, min.Y, max.X - min.X, max.Y - min.Y}; }

    constexpr float Right() const { return X + Width; }
    constexpr float Top() const { return Y + Height; }
    constexpr Vec2 Min() const { return {X, Y}; }
    constexpr Vec2 Max() const { return {Right(), Top()}; }
    constexpr Vec2 Size() const { return {Width, Height}; }
    constexpr Vec2 Center() const { return Min() + Size() / 2; }
    constexpr bool IsEmpty() const { return Width <= 0 || Height <= 0; }
    // The left and lower edges belong to the rectangle, the right and upper ones do not. Of two
    // rectangles side by side, only one therefore contains a point on their common edge.
    constexpr bool Contains(Vec2 point) const { return point.X >= X && point.X < Right() && point.Y >= Y && point.Y < Top(); }
    // Y moves by the bottom inset because y grows upwards. Insets of left 10, top 5, right 20 and
    // bottom 15 turn (0, 0, 100, 50) into (10, 15, 70, 30). Insets larger than the rectangle give
    // a negative size.
    constexpr Rect Inset(Insets by) const { return {X + by.Left, Y + by.Bottom, Width - by.Horizontal(), Height - by.Vertical()}; }

    // Rectangles that do not meet give a negative width or height: spans of 0 to 10 and 20 to 30
    // yield X = 20 and a width of -10. Test the result with IsEmpty before using its size.
    constexpr Rect Intersection(Rect other) const
    {
        return FromCorners({std::max(X, other.X), std::max(Y, other.Y)}, {std::min(Right(), other.Right()), std::min(Top(), other.Top())});
    }

    // Empty rectangles count too: a default Rect stretches the result to the origin, so a running
    // union should start from a real rectangle.
    constexpr Rect Union(Rect other) const
    {
        return FromCorners({std::min(X, other.X), std::min(Y, other.Y)}, {std::max(Right(), other.Right()), std::max(Top(), other.Top())});
    }

    bool operator==(Rect const&) const = default;
};

// Maps (x, y) to (A x + B y + X, C x + D y + Y).
struct Affine
{
    // The defaults are the identity, which leaves each point where it is.
    float A = 1;
    float B = 0;
    float C = 0;
    float D = 1;
    float X = 0;
    float Y = 0;

    // Scales, then turns counter-clockwise, then moves.
    static Affine From(Vec2 position, float degrees = 0, Vec2 scale = {1, 1});

    // Leaves out the move, as is right for directions and distances. Apply adds it for points.
    constexpr Vec2 ApplyToVector(Vec2 vector) const { return {A * vector.X + B * vector.Y, C * vector.X + D * vector.Y}; }
    constexpr Vec2 Apply(Vec2 point) const { return ApplyToVector(point) + Vec2{X, Y}; }
    // The smallest upright rectangle around the mapped one; after a slanting turn it is larger
    // than the shape itself.
    Rect BoundsOf(Rect) const;

    // Nothing for a map that flattens the plane, as a scale of 0 does.
    std::optional<Affine> Inverse() const;

    // The inner map applies first.
    constexpr Affine operator*(Affine const& inner) const
    {
        // The inner offset is a point to the outer map, so it is scaled, turned and moved. With an
        // outer scale of 2 and move of 10, an inner offset of 3 ends at 16.
        auto const origin = Apply({inner.X, inner.Y});
        return {
            A * inner.A + B * inner.C, A * inner.B + B * inner.D, C * inner.A + D * inner.C, C * inner.B + D * inner.D, origin.X, origin.Y};
    }

    bool operator==(Affine const&) const = default;
};

// Not clamped, so that curves may overshoot.
template<class T>
constexpr T Lerp(T from, T to, float amount)
{
    // From 10 to 20, an amount of 0.5 gives 15 and 1.5 gives 25.
    return from + (to - from) * amount;
}

constexpr float Clamp01(float value)
{
    return std::clamp(value, 0.0f, 1.0f);
}

inline bool Approximately(float a, float b)
{
    // The tolerance is a millionth of the larger magnitude, about 0.001 at 1000. The tiny floor
    // matters only next to zero, so 1e-7 and 0 still count as different.
    return std::abs(a - b) <= std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 1e-37f);
}

// One step of a critically damped approach to the target, which takes about smoothTime seconds.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float deltaTime);

}
