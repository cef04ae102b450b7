#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Component.h"

#include <fmt/format.h>
#include <string>
#include <vector>

// For those who author palettes; the running app uses none of this.
namespace Plumvine
{

struct PaletteColorData
{
    std::vector<std::string> Color;
    std::vector<std::string> ShadowColor;

    explicit PaletteColorData(size_t count)
        : Color(count)
        , ShadowColor(count)
    {
    }

    // One row of a spreadsheet.
    std::string ToString() const { return fmt::format("{}\t{}", fmt::join(Color, "\t"), fmt::join(ShadowColor, "\t")); }
};

// How a channel of a shadow follows from that of its colour.
struct PaletteColorFactor
{
    enum class FactorType
    {
        Value,
        Ratio,
        FixedRatio,
        FixedValue,
    };

    FactorType Type = FactorType::Value;
    int Value = 0;
    float Ratio = 0;
    int FixedValue = 0;
    float FixedRatio = 0;

    // The channel runs from 0 to 1; the result is not clamped.
    constexpr float GetValue(float channel, bool isPlus) const
    {
        float const sign = isPlus ? 1 : -1;
        switch (Type)
        {
        case FactorType::Value: return channel + sign * static_cast<float>(Value) / 255;
        case FactorType::Ratio: return channel * (1 + sign * Ratio);
        case FactorType::FixedRatio: return channel * FixedRatio;
        case FactorType::FixedValue: return static_cast<float>(FixedValue) / 255;
        }
        return channel;
    }
};

class PaletteTools : public Component
{
};

class PaletteToolsItem : public Component
{
};

}
