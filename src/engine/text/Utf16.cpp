/*
 * Decodes and encodes text one whole character at a time, and builds the measuring, cutting and
 * trimming of UTF-8 on top of that. The loops over UTF-8 and UTF-16 go through NextCodePoint,
 * which moves the offset by at least one unit per call, so they end on broken input too. The two
 * Append functions swap anything that is no scalar value for the replacement character, so what
 * they add is well formed.
 */
#include "engine/text/Utf16.h"

#include <algorithm>

namespace Trellis
{

namespace
{

bool IsScalarValue(char32_t character)
{
    return character <= 0x10FFFF && !IsHighSurrogate(character) && !IsLowSurrogate(character);
}

}

char32_t NextCodePoint(std::string_view text, size_t& offset)
{
    auto const lead = static_cast<unsigned char>(text[offset++]);
    if (lead < 0x80)
        return lead;

    // The lead byte tells the number of bytes that follow: 0xE2 gives 2.
    size_t const followers = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    // 0x80 to 0xBF are followers without a lead, 0xC0 and 0xC1 could only begin overlong forms,
    // and leads above 0xF4 lie beyond 0x10FFFF. The offset is already behind the lead, and stays
    // there on failure, so the next call reads the following byte afresh.
    if (lead < 0xC2 || lead > 0xF4 || text.size() - offset < followers)
        return replacementCharacter;

    // The mask keeps the payload of the lead: five bits with one follower, four with two, three
    // with three. E2 82 AC starts as 0x2, becomes 0x82 and ends as 0x20AC.
    char32_t character = lead & (0x3F >> followers);
    for (size_t i = 0; i < followers; ++i)
    {
        auto const byte = static_cast<unsigned char>(text[offset + i]);
        if ((byte & 0xC0) != 0x80)
            return replacementCharacter;
        character = character << 6 | (byte & 0x3F);
    }

    // By number of followers, the least character that needs so many. E0 80 80 decodes to 0, which
    // is below 0x800, and is refused as overlong.
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    if (character < smallest[followers] || !IsScalarValue(character))
        return replacementCharacter;
    offset += followers;
    return character;
}

char32_t NextCodePoint(std::u16string_view text, size_t& offset)
{
    char32_t const unit = text[offset++];
    // D83D DE00 gives 0x10000 + 0xF400 + 0x200 = 0x1F600. The second unit is consumed only when it
    // completes the pair.
    if (IsHighSurrogate(unit) && offset < text.size() && IsLowSurrogate(text[offset]))
        return 0x10000 + ((unit - 0xD800) << 10) + (text[offset++] - 0xDC00);
    return IsScalarValue(unit) ? unit : replacementCharacter;
}

void AppendUtf8(std::string& text, char32_t character)
{
    if (!IsScalarValue(character))
        character = replacementCharacter;

    constexpr unsigned char leads[] = {0, 0xC0, 0xE0, 0xF0};
    int const followers = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // The topmost bits go into the lead and six more into each follower: 0x20AC becomes E2, 82,
    // AC.
    text += static_cast<char>(leads[followers] | character >> (6 * followers));
    for (int i = followers - 1; i >= 0; --i)
        text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

void AppendUtf16(std::u16string& text, char32_t character)
{
    if (!IsScalarValue(character))
        character = replacementCharacter;

    if (Utf16Length(character) == 1)
    {
        text += static_cast<char16_t>(character);
        return;
    }
    text += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
    // 0x10000 has no bits among the lowest ten, so they need no subtraction here.
    text += static_cast<char16_t>(0xDC00 + (character & 0x3FF));
}

std::u16string ToUtf16(std::string_view text)
{
    std::u16string result;
    for (size_t offset = 0; offset < text.size();)
        AppendUtf16(result, NextCodePoint(text, offset));
    return result;
}

std::u32string ToCodePoints(std::string_view text)
{
    std::u32string result;
    for (size_t offset = 0; offset < text.size();)
        result += NextCodePoint(text, offset);
    return result;
}

std::string ToUtf8(std::u16string_view text)
{
    std::string result;
    for (size_t offset = 0; offset < text.size();)
        AppendUtf8(result, NextCodePoint(text, offset));
    return result;
}

std::string ToUtf8(std::u32string_view text)
{
    std::string result;
    for (auto const character : text)
        AppendUtf8(result, character);
    return result;
}

bool IsValidUtf8(std::string_view text)
{
    for (size_t offset = 0; offset < text.size();)
    {
        // A replacement character that really stands in the text takes three bytes; a failed read
        // moves the offset by one. That difference tells them apart.
        auto const start = offset;
        if (NextCodePoint(text, offset) == replacementCharacter && offset == start + 1)
            return false;
    }
    return true;
}

int Utf16Length(std::string_view text)
{
    int units = 0;
    for (size_t offset = 0; offset < text.size();)
        units += Utf16Length(NextCodePoint(text, offset));
    return units;
}

int CharacterStartAt(std::u16string_view text, int index)
{
    auto const length = static_cast<int>(text.size());
    index = std::clamp(index, 0, length);
    // The end of the text is a valid index but has no unit to look at, so it is ruled out before
    // the access.
    return index > 0 && index < length && IsLowSurrogate(text[index]) ? index - 1 : index;
}

std::string_view Utf16Prefix(std::string_view text, int units)
{
    size_t end = 0;
    // The end follows the offset only after a character that fitted, because the break skips this
    // step. With 2 units, "a" and then a character of two units leave 1 and then -1, so just the
    // "a" is kept.
    for (size_t offset = 0; offset < text.size(); end = offset)
    {
        units -= Utf16Length(NextCodePoint(text, offset));
        if (units < 0)
            break;
    }
    return text.substr(0, end);
}

bool IsWhiteSpace(char32_t character)
{
    if (character < 0x80)
        return character == ' ' || (character >= '\t' && character <= '\r');
    return (character >= 0x2000 && character <= 0x200A)
        || std::u32string_view(U"\u0085\u00A0\u1680\u2028\u2029\u202F\u205F\u3000").find(character) != std::u32string_view::npos;
}

bool IsEmptyOrWhiteSpace(std::string_view text)
{
    return TrimWhiteSpaceStart(text).empty();
}

std::string_view TrimWhiteSpace(std::string_view text)
{
    return TrimWhiteSpaceEnd(TrimWhiteSpaceStart(text));
}

std::string_view TrimWhiteSpaceStart(std::string_view text)
{
    size_t start = 0;
    // The failing read has already moved the offset past the first other character, so the start
    // is taken from the last white space instead.
    for (size_t offset = 0; offset < text.size() && IsWhiteSpace(NextCodePoint(text, offset));)
        start = offset;
    return text.substr(start);
}

std::string_view TrimWhiteSpaceEnd(std::string_view text)
{
    // Characters are decoded forwards, so the whole text is read and the end of the last character
    // that is not white space is remembered. Text of nothing but white space leaves 0, an empty
    // result.
    size_t end = 0;
    for (size_t offset = 0; offset < text.size();)
    {
        if (!IsWhiteSpace(NextCodePoint(text, offset)))
            end = offset;
    }
    return text.substr(0, end);
}

}
