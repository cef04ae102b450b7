/*
 * Reads curves from text and evaluates them between their keys. The constructor sorts the keys by
 * time, and Evaluate relies on that order to find the two neighbours of a time by binary search.
 * Parsing is all or nothing: one bad key rejects the whole text.
 */
#include "engine/tween/AnimationCurve.h"

#include "engine/base/Ascii.h"

#include <algorithm>
#include <cmath>

namespace Trellis
{

namespace
{

std::optional<Keyframe> ParseKey(std::string_view text)
{
    std::vector<float> numbers;
    for (auto const piece : Split(text, ':'))
    {
        auto const number = ParseNumber<float>(piece);
        if (!number || !std::isfinite(*number))
            return std::nullopt;
        numbers.push_back(*number);
    }
    if (numbers.size() != 2 && numbers.size() != 3)
        return std::nullopt;
    return Keyframe{numbers[0], numbers[1], numbers.size() == 3 ? std::optional(numbers[2]) : std::nullopt};
}

// A cubic Hermite segment, written as the straight line plus the bend that the two slopes add.
float Between(Keyframe const& left, Keyframe const& right, float time)
{
    auto const span = right.Time - left.Time;
    auto const rise = right.Value - left.Value;
    // A key without a slope adds no bend. Between 0:0:0 and 1:1:0 both bends are -1, so at 0.25
    // the line's 0.25 drops to 0.15625, a gentle start.
    auto const bend = [&](Keyframe const& key) { return key.Slope ? *key.Slope * span - rise : 0; };
    auto const x = (time - left.Time) / span;
    return left.Value + rise * x + x * (1 - x) * ((1 - x) * bend(left) - x * bend(right));
}

}

AnimationCurve::AnimationCurve(std::vector<Keyframe> const& keys)
{
    // Keys of equal time keep their given order, which makes a jump: at that very time the later
    // one counts.
    for (auto const& key : keys)
        m_keys.insert(std::ranges::upper_bound(m_keys, key.Time, {}, &Keyframe::Time), key);
}

AnimationCurve AnimationCurve::Linear(float startTime, float startValue, float endTime, float endValue)
{
    return AnimationCurve({{.Time = startTime, .Value = startValue}, {.Time = endTime, .Value = endValue}});
}

std::optional<AnimationCurve> AnimationCurve::Parse(std::string_view text)
{
    std::vector<Keyframe> keys;
    for (auto const word : SplitWords(text))
    {
        auto const key = ParseKey(word);
        if (!key)
            return std::nullopt;
        keys.push_back(*key);
    }
    return AnimationCurve(keys);
}

float AnimationCurve::Evaluate(float time) const
{
    if (m_keys.empty())
        return 0;
    auto const next = std::ranges::upper_bound(m_keys, time, {}, &Keyframe::Time);
    if (next == m_keys.begin())
        return m_keys.front().Value;
    // Here the left key is at or before the time and the right one after it, so the span that
    // Between divides by is above zero.
    return next == m_keys.end() ? m_keys.back().Value : Between(*(next - 1), *next, time);
}

bool ParseAttribute(std::string_view text, AnimationCurve& value)
{
    auto const curve = AnimationCurve::Parse(text);
    // Text that can't be parsed leaves the former value in place.
    value = curve.value_or(value);
    return curve.has_value();
}

}
