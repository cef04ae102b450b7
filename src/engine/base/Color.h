/*
 * Holds a colour as four floats, with conversions from bytes, packed integers and text. The
 * arithmetic works channel by channel and does not clamp, so intermediate results may leave the
 * range from 0 to 1 until they are written as text.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Trellis
{

// Channels from 0 to 1; alpha is not multiplied in.
struct Color
{
    float R = 0;
    float G = 0;
    float B = 0;
    float A = 1;

    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
    static constexpr Color FromBytes(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255)
    {
        return {r / 255.f, g / 255.f, b / 255.f, a / 255.f};
    }
    // Red sits in the highest of the three bytes: 0xFFA500 gives 255, 165 and 0. Bits above the
    // lowest 24 are ignored, and alpha is 1.
    static constexpr Color FromRgb(uint32_t rgb) { return FromBytes(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255); }

    // "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" or a basic name such as "yellow".
    static std::optional<Color> Parse(std::string_view);

    // Upper-case digits without the "#".
    std::string ToHexRgb() const;
    std::string ToHexRgba() const;

    constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }

    // Alpha takes part in all four operators: the sum of two opaque colours has an alpha of 2, and
    // a factor of 0.5 also halves the opacity. WithAlpha sets it afterwards.
    constexpr Color operator+(Color other) const { return {R + other.R, G + other.G, B + other.B, A + other.A}; }
    constexpr Color operator-(Color other) const { return {R - other.R, G - other.G, B - other.B, A - other.A}; }
    constexpr Color operator*(Color other) const { return {R * other.R, G * other.G, B * other.B, A * other.A}; }
    constexpr Color operator*(float factor) const { return {R * factor, G * factor, B * factor, A * factor}; }
    bool operator==(Color const&) const = default;
};

}
