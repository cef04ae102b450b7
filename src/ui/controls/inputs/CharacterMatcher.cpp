/*
 * Turns a pattern into a matcher, trying it as a range first and falling back to a list of its
 * characters.
 */
#include "ui/controls/inputs/CharacterMatcher.h"

#include "engine/text/Utf16.h"

#include <charconv>
#include <optional>

namespace Corvelle::UI
{

namespace
{

constexpr size_t escapeLength = 6;

std::optional<char16_t> ReadRangeEnd(std::u16string_view text)
{
    if (text.size() == 1 && text[0] != u'\n')
        return text[0];
    if (text.size() != escapeLength || !text.starts_with(u"\\u"))
        return std::nullopt;

    auto const digits = ToUtf8(text.substr(2));
    auto const* const end = digits.data() + digits.size();
    uint16_t unit = 0;
    return std::from_chars(digits.data(), end, unit, 16).ptr == end ? std::optional<char16_t>(unit) : std::nullopt;
}

}

bool CharacterMatcher::IsMatch(char16_t character) const
{
    // A matcher fills only one half: a list keeps the empty range 1 to 0, and a range keeps an
    // empty list.
    return (character >= m_startCharacter && character <= m_endCharacter) || m_characters.find(character) != std::u16string::npos;
}

CharacterMatcher CharacterMatcherFactory::Create(std::string_view pattern)
{
    auto const units = ToUtf16(pattern);
    // The hyphen of a range follows either one plain character or one escape of six units.
    for (auto const hyphen : {size_t{1}, escapeLength})
    {
        if (hyphen >= units.size() || units[hyphen] != u'-')
            continue;
        auto const start = ReadRangeEnd(units.substr(0, hyphen));
        auto const end = ReadRangeEnd(units.substr(hyphen + 1));
        if (start && end)
            return {*start, *end};
    }
    return CharacterMatcher(units);
}

}
