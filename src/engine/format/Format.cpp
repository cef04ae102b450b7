/*
 * Fills the braces of a format text with arguments. FormatWith copies the plain text and cuts out
 * each item, FormatItem reads index, width and pattern from it, and ArgumentWriter chooses the
 * output by the type that the argument holds. Numbers reach Detail::FormatNumber as plain decimal
 * digits, to which it applies pattern and culture. Malformed items and stray braces throw
 * FormatError.
 */
#include "engine/format/Format.h"

#include "engine/base/Ascii.h"
#include "engine/format/Patterns.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>

namespace Trellis
{

namespace
{

struct ArgumentWriter
{
    std::string_view Pattern;
    Culture Language;

    // An empty argument writes nothing, and a string ignores its pattern.
    std::string operator()(std::monostate) const { return {}; }
    std::string operator()(std::string const& text) const { return text; }
    std::string operator()(int64_t number) const { return Detail::FormatNumber(std::to_string(number), Pattern, Language); }
    std::string operator()(DateTimeOffset date) const { return Detail::FormatDate(date, Pattern, Language); }
    std::string operator()(TimeSpan span) const { return Detail::FormatSpan(span, Pattern); }

    std::string operator()(std::floating_point auto number) const
    {
        // NaN and the infinities have no digits to which a pattern could apply, so they are
        // written as words.
        if (std::isnan(number))
            return "NaN";
        if (std::isinf(number))
            return number > 0 ? "Infinity" : "-Infinity";
        std::array<char, 400> digits{}; // The smallest double has 324 decimals.
        // Gives the fewest digits that read back as the same number, without an exponent: 0.1
        // stays "0.1".
        auto* const end = std::to_chars(digits.begin(), digits.end(), number, std::chars_format::fixed).ptr;
        return Detail::FormatNumber({digits.begin(), end}, Pattern, Language);
    }
};

// An item is what stands between the braces: "index[,width][:pattern]".
std::string FormatItem(std::string_view item, Culture culture, std::span<FormatArgument const> arguments)
{
    // Only what precedes the colon is split at commas, so the pattern may hold some: "0,8:#,##0"
    // has the head "0,8".
    auto const head = item.substr(0, item.find(':'));
    auto const numbers = Split(head, ',');
    auto const index = ParseNumber<size_t>(Trim(numbers[0]));
    auto const width = numbers.size() > 1 ? ParseNumber<int16_t>(Trim(numbers[1])) : std::optional<int16_t>(0);
    if (!index || !width || numbers.size() > 2 || *index >= arguments.size())
        throw FormatError(fmt::format("\"{{{}}}\" names none of the {} arguments", item, arguments.size()));

    // The 1 skips the colon. An item without one is as long as its head, and the minimum then
    // leaves an empty pattern.
    auto text = arguments[*index].ToString(item.substr(std::min(head.size() + 1, item.size())), culture);
    // Counts characters of UTF-8 by passing over continuation bytes, so "é" counts once for its
    // two bytes.
    auto const length = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    // A width of 5 puts three spaces before "ab", and -5 puts them after it. Longer text is never
    // cut.
    return text.insert(*width > 0 ? 0 : text.size(), static_cast<size_t>(std::max<ptrdiff_t>(std::abs(*width) - length, 0)), ' ');
}

}

std::string FormatArgument::ToString(std::string_view pattern, Culture culture) const
{
    return std::visit(ArgumentWriter{pattern, culture}, m_value);
}

std::string FormatWith(Culture culture, std::string_view format, std::span<FormatArgument const> arguments)
{
    std::string text;
    auto rest = format;
    for (auto brace = rest.find_first_of("{}"); brace != std::string_view::npos; brace = rest.find_first_of("{}"))
    {
        text += rest.substr(0, brace);
        rest.remove_prefix(brace);
        // Doubled braces are checked before items, so "{{0}}" comes out as "{0}".
        if (rest.starts_with("{{") || rest.starts_with("}}"))
        {
            text += rest[0];
            rest.remove_prefix(2);
            continue;
        }
        auto const end = rest.find('}');
        // The rest begins with a brace here, so an end of 0 is a closing brace that nothing
        // opened.
        if (end == 0 || end == std::string_view::npos)
            throw FormatError(fmt::format("\"{}\" has a stray brace", format));
        text += FormatItem(rest.substr(1, end - 1), culture, arguments);
        rest.remove_prefix(end + 1);
    }
    return text.append(rest);
}

}
