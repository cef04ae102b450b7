/*
 * Turns text into an equation or a curve and asks whichever is held for the progress at a time.
 */
#include "engine/tween/Easing.h"

#include "engine/base/Geometry.h"

namespace Trellis
{

Easing::Easing(EasingFunctionType type)
    : m_shape(GetFunction(type))
{
}

Easing::Easing(AnimationCurve curve)
    : m_shape(std::move(curve))
{
}

std::optional<Easing> Easing::Parse(std::string_view text)
{
    if (auto const type = ParseEnum<EasingFunctionType>(text))
        return Easing(*type);
    auto curve = AnimationCurve::Parse(text);
    // A curve without keys would stay at 0 and never progress, so it is refused.
    return curve && !curve->Keys().empty() ? std::optional<Easing>(std::move(*curve)) : std::nullopt;
}

float Easing::Progress(float elapsed, float duration) const
{
    // A curve's keys run over the fraction of the duration: 0.1 of 0.25 seconds is read at 0.4.
    // The check keeps a zero duration from being divided by.
    if (auto const* const curve = std::get_if<AnimationCurve>(&m_shape))
        return curve->Evaluate(duration > 0 ? Clamp01(elapsed / duration) : 0);
    return std::get<EasingFunction>(m_shape)(elapsed, 0, 1, duration);
}

bool ParseAttribute(std::string_view text, Easing& value)
{
    auto const easing = Easing::Parse(text);
    value = easing.value_or(value);
    return easing.has_value();
}

}
