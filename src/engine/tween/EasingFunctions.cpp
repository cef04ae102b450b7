/*
 * Calculates eased values from one In shape per family, from which the Out and InOut forms are
 * derived. A call first settles the times outside the duration through CheckOutOfRange, then
 * scales the result of Shape to the start and the change. Shape therefore sees only fractions
 * between 0 and 1.
 */
#include "engine/tween/EasingFunctions.h"

#include <array>
#include <cmath>
#include <numbers>
#include <stdexcept>

namespace Trellis
{

namespace
{

constexpr float pi = std::numbers::pi_v<float>;
constexpr float overshoot = 1.70158f;

float Back(float x, float s)
{
    // Negative while x is below s / (s + 1), which is the swing backwards before the rise.
    return x * x * ((s + 1) * x - s);
}

float Elastic(float x, float period)
{
    // The shift by a quarter period puts the sine at -1 when x is 1, so the shape ends at 1.
    return -std::exp2(10 * (x - 1)) * std::sin((x - 1 - period / 4) * 2 * pi / period);
}

float BounceOut(float x)
{
    // Four parabolas that meet at height 1: at x = 1 / 2.75 the first gives 1, and the second
    // gives 0.25 + 0.75.
    auto const arc = [x](float centre, float lift) { return 7.5625f * (x - centre / 2.75f) * (x - centre / 2.75f) + lift; };
    if (x < 1 / 2.75f)
        return arc(0, 0);
    if (x < 2 / 2.75f)
        return arc(1.5f, 0.75f);
    return x < 2.5f / 2.75f ? arc(2.25f, 0.9375f) : arc(2.625f, 0.984375f);
}

// The Out form of a family is its In form turned round, and the InOut form joins two halves.
struct Family
{
    float (*In)(float);
    // Used by the InOut form. Back and Elastic give their own, with a larger overshoot and a
    // longer period.
    float (*Half)(float) = In;
};

// In the order of the enumeration, which has three members for each after Linear.
constexpr std::array<Family, 10> families{{
    {[](float x) { return 1 - std::cos(x * pi / 2); }},
    {[](float x) { return x * x; }},
    {[](float x) { return x * x * x; }},
    {[](float x) { return x * x * x * x; }},
    {[](float x) { return x * x * x * x * x; }},
    {[](float x) { return std::exp2(10 * (x - 1)); }},
    {[](float x) { return 1 - std::sqrt(1 - x * x); }},
    {[](float x) { return Back(x, overshoot); }, [](float x) { return Back(x, overshoot * 1.525f); }},
    {[](float x) { return Elastic(x, 0.3f); }, [](float x) { return Elastic(x, 0.45f); }},
    {[](float x) { return 1 - BounceOut(1 - x); }},
}};

float Shape(EasingFunctionType type, float x)
{
    if (type == EasingFunctionType::Linear)
        return x;
    // QuadInOut is 6, so the index is 5: family 1, form 2. At 0.75 it gives 1 - 0.5 * 0.5 / 2 =
    // 0.875.
    auto const index = static_cast<size_t>(type) - 1;
    auto const& family = families.at(index / 3);
    if (index % 3 == 0)
        return family.In(x);
    if (index % 3 == 1)
        return 1 - family.In(1 - x);
    return x < 0.5f ? family.Half(2 * x) / 2 : 1 - family.Half(2 - 2 * x) / 2;
}

}

std::optional<float> EasingFunctions::CheckOutOfRange(float elapsed, float start, float change, float duration)
{
    // Tested first, so that a duration of zero gives the end value and is never divided by. The
    // exact ends matter because a shape can miss them: Expo gives 2^-10 at 0, not 0.
    if (elapsed >= duration)
        return start + change;
    return elapsed <= 0 ? std::optional(start) : std::nullopt;
}

float EasingFunction::operator()(float elapsed, float start, float change, float duration) const
{
    if (auto const end = EasingFunctions::CheckOutOfRange(elapsed, start, change, duration))
        return *end;
    return start + change * Shape(Type, elapsed / duration);
}

EasingFunction GetFunction(EasingFunctionType type)
{
    if (type < EasingFunctionType::Linear || type > EasingFunctionType::BounceInOut)
        throw std::invalid_argument("잘못된 EasingFunctionType값입니다.");
    return {type};
}

}
