/*
 * Reads colours from hexadecimal digits or a table of names and writes them back as hexadecimal
 * text. Parse hands text with a leading "#" to ParseDigits and looks up the rest regardless of
 * case; what fits neither gives nothing.
 */
#include "engine/base/Color.h"

#include "engine/base/Ascii.h"
#include "engine/base/Geometry.h"

#include <fmt/format.h>

#include <array>

namespace Trellis
{

namespace
{

constexpr std::pair<std::string_view, uint32_t> namedColors[]
    = {{"black", 0x000000}, {"white", 0xFFFFFF}, {"grey", 0x808080}, {"red", 0xFF0000}, {"orange", 0xFFA500}, {"yellow", 0xFFFF00},
        {"green", 0x008000}, {"cyan", 0x00FFFF}, {"blue", 0x0000FF}, {"purple", 0x800080}, {"magenta", 0xFF00FF}};

std::optional<Color> ParseDigits(std::string_view digits)
{
    if (digits.size() != 3 && digits.size() != 4 && digits.size() != 6 && digits.size() != 8)
        return std::nullopt;
    size_t const width = digits.size() > 4 ? 2 : 1;
    // Alpha starts opaque and stays so when only three channels are given.
    std::array<uint8_t, 4> channels{0, 0, 0, 255};
    for (size_t i = 0; i * width < digits.size(); ++i)
    {
        auto const* const first = &digits[i * width];
        // Parsing must use up the full width, so "1g", which stops after one digit, is refused.
        // Two digits reach 255 at most and cannot overflow.
        if (std::from_chars(first, first + width, channels[i], 16).ptr != first + width)
            return std::nullopt;
        // Doubles the digit: f is 15 and becomes 255, 8 becomes 136, which is 88 in hexadecimal.
        if (width == 1)
            channels[i] *= 17;
    }
    return Color::FromBytes(channels[0], channels[1], channels[2], channels[3]);
}

long ToByte(float channel)
{
    return std::lround(Clamp01(channel) * 255);
}

}

std::optional<Color> Color::Parse(std::string_view text)
{
    if (text.starts_with('#'))
        return ParseDigits(text.substr(1));
    for (auto const& [name, rgb] : namedColors)
    {
        if (EqualsIgnoringCase(name, text))
            return FromRgb(rgb);
    }
    return std::nullopt;
}

std::string Color::ToHexRgb() const
{
    return fmt::format("{:02X}{:02X}{:02X}", ToByte(R), ToByte(G), ToByte(B));
}

std::string Color::ToHexRgba() const
{
    return fmt::format("{}{:02X}", ToHexRgb(), ToByte(A));
}

}
