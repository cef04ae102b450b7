#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are stored as UTF-8, while lengths and limits count UTF-16 units. Nothing here fails: a broken byte or a lone surrogate reads as
// one replacement character.
namespace Trellis
{

constexpr char32_t replacementCharacter = 0xFFFD;

// Reads the character that starts at the offset, which must lie inside the text, and moves the offset behind it.
char32_t NextCodePoint(std::string_view, size_t& offset);
char32_t NextCodePoint(std::u16string_view, size_t& offset);

void AppendUtf8(std::string&, char32_t);
void AppendUtf16(std::u16string&, char32_t);

std::u16string ToUtf16(std::string_view);
std::u32string ToCodePoints(std::string_view);
std::string ToUtf8(std::u16string_view);
std::string ToUtf8(std::u32string_view);
bool IsValidUtf8(std::string_view);

constexpr bool IsHighSurrogate(char32_t unit)
{
    return unit >= 0xD800 && unit <= 0xDBFF;
}

constexpr bool IsLowSurrogate(char32_t unit)
{
    return unit >= 0xDC00 && unit <= 0xDFFF;
}

constexpr int Utf16Length(char32_t character)
{
    return character > 0xFFFF ? 2 : 1;
}

int Utf16Length(std::string_view);

// The index, clamped, and moved back when it lies between the two units of one character.
int CharacterStartAt(std::u16string_view, int index);

// The longest start of the text with at most so many units. A character of two units is never split.
std::string_view Utf16Prefix(std::string_view, int units);

// White space as Unicode defines it.
bool IsWhiteSpace(char32_t);
bool IsEmptyOrWhiteSpace(std::string_view);
std::string_view TrimWhiteSpace(std::string_view);
std::string_view TrimWhiteSpaceStart(std::string_view);
std::string_view TrimWhiteSpaceEnd(std::string_view);

}
