#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace Trellis
{

struct Keyframe
{
    float Time = 0;
    float Value = 0;
    std::optional<float> Slope; // Without one the curve heads straight for the neighbouring key on each side.

    bool operator==(Keyframe const&) const = default;
};

// A curve through keys, which holds its end values outside of them. Without keys it is 0.
class AnimationCurve
{
public:
    AnimationCurve() = default;
    explicit AnimationCurve(std::vector<Keyframe> const&);

    static AnimationCurve Linear(float startTime, float startValue, float endTime, float endValue);

    // Keys as "time:value" or "time:value:slope", with spaces between them: "0:0 0.6:1.2:0 1:1".
    static std::optional<AnimationCurve> Parse(std::string_view);

    std::vector<Keyframe> const& Keys() const { return m_keys; }
    float Evaluate(float time) const;

    bool operator==(AnimationCurve const&) const = default;

private:
    std::vector<Keyframe> m_keys;
};

bool ParseAttribute(std::string_view, AnimationCurve&);

}
