#pragma once

#include "engine/tween/AnimationCurve.h"
#include "engine/tween/EasingFunctions.h"

#include <variant>

namespace Trellis
{

// How a tween makes its way: by an equation, or along a curve over the times 0 to 1.
class Easing
{
public:
    Easing(EasingFunctionType = EasingFunctionType::QuadOut);
    Easing(AnimationCurve);

    // The name of an equation, or the keys of a curve.
    static std::optional<Easing> Parse(std::string_view);

    // Some equations and curves leave the range from 0 to 1.
    float Progress(float elapsed, float duration) const;

private:
    std::variant<EasingFunction, AnimationCurve> m_shape;
};

bool ParseAttribute(std::string_view, Easing&);

}
