#pragma once

#include "core/Namespaces.h"
#include "engine/base/Geometry.h"

namespace Corvelle
{

template<class Vector>
constexpr Vector WithX(Vector vector, float x)
{
    vector.X = x;
    return vector;
}

template<class Vector>
constexpr Vector WithY(Vector vector, float y)
{
    vector.Y = y;
    return vector;
}

// Also makes a Vec3 of a Vec2.
constexpr Vec3 WithZ(auto vector, float z)
{
    return {vector.X, vector.Y, z};
}

constexpr Vec2 ScaleWith(Vec2 vector, Vec2 scale)
{
    return vector * scale;
}

// On each axis the bounds may come in either order.
constexpr Vec2 ClampBetween(Vec2 vector, Vec2 a, Vec2 b)
{
    return {std::clamp(vector.X, std::min(a.X, b.X), std::max(a.X, b.X)), std::clamp(vector.Y, std::min(a.Y, b.Y), std::max(a.Y, b.Y))};
}

constexpr float GetAspectRatio(Rect rect)
{
    return rect.Width / rect.Height;
}

constexpr Vec2 GetBottomLeft(Rect rect)
{
    return rect.Min();
}

constexpr Vec2 GetTopRight(Rect rect)
{
    return rect.Max();
}

namespace EdgeInsets
{

constexpr Insets All(float value)
{
    return {value, value, value, value};
}

constexpr Insets From(float left, float top, float right, float bottom)
{
    return {left, top, right, bottom};
}

constexpr Insets Symmetric(float vertical, float horizontal)
{
    return {horizontal, vertical, horizontal, vertical};
}

}

}
