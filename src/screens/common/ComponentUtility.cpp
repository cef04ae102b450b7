#include "screens/common/ComponentUtility.h"

#include "engine/controls/InputField.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Pattern.h"
#include "engine/text/Utf16.h"
#include "screens/common/Coloured.h"

#include <fmt/format.h>

namespace Plumvine::Screens::ComponentUtility
{

namespace
{

constexpr char16_t ASTERISK_CHAR = u'●';
constexpr std::string_view middlePoints
    = R"([\u00b7\u0387\u05bc\u119e\u16eb\u2002\u2024\u2027\u2219\u22c5\u30fb\u318d\uff65\u2025\uFE55\u119d\u11A2])";

Pattern NamePattern(std::string_view furtherCharacters)
{
    return Pattern(fmt::format(R"(^[A-Za-z\s가-힣ㄱ-ㅎㅏ-ㅣ+{}]*{}*$)", furtherCharacters, middlePoints));
}

int WeightOf(char32_t character)
{
    return character < 0x80 ? 1 : 2 * Utf16Length(character);
}

}

std::string GetString_CountMax(int count, int max)
{
    return Coloured(std::to_string(count), "muted") + Coloured(fmt::format("/{}", max), "line");
}

Color GetColor_Button_BG(bool enable)
{
    return StyleSheet::Colour(enable ? "accent" : "line");
}

Color GetColor_BasicButton_BG(bool enable)
{
    return StyleSheet::Colour(enable ? "accent" : "muted");
}

Color GetColor_BasicButton_Text(bool)
{
    return StyleSheet::Colour("white");
}

Color GetColor_SortingButton_Icon(bool enable)
{
    return StyleSheet::Colour(enable ? "accent" : "muted");
}

Color GetColor_SortingButton_Text(bool enable)
{
    return StyleSheet::Colour(enable ? "white" : "muted");
}

Color GetColor_DropDown(bool enable)
{
    return StyleSheet::Colour(enable ? "accent" : "raised");
}

Color GetColor_CommentName(bool isMe)
{
    return StyleSheet::Colour(isMe ? "accent" : "muted");
}

void InitInputFieldPasswordChar(InputField& field)
{
    field.SetMaskCharacter(ASTERISK_CHAR);
}

std::string RemoveMiddlePoint(std::string_view text)
{
    static Pattern const MIDDLE_POINT_PATTERN(fmt::format("{}+", middlePoints));
    return MIDDLE_POINT_PATTERN.Replace(text, "");
}

bool IsValidStr(std::string_view text)
{
    static auto const NICKNAME_PATTERN = NamePattern("");
    return NICKNAME_PATTERN.IsMatch(text);
}

bool IsValidCharacterName(std::string_view text)
{
    static auto const CHARACTER_PATTERN = NamePattern("0-9");
    return CHARACTER_PATTERN.IsMatch(text);
}

std::string GetValidCharacterName(std::string_view text, int length)
{
    std::string kept;
    for (auto const codePoint : ToCodePoints(text))
    {
        std::string character;
        AppendUtf8(character, codePoint);
        if (IsValidCharacterName(character))
            kept += character;
    }
    return GetStringByLength(kept, length);
}

bool IsValidPassword(std::string_view text)
{
    static Pattern const digit("[0-9]");
    static Pattern const letter("[a-zA-Z]");
    static Pattern const symbol(R"([\W])");
    return digit.IsMatch(text) && letter.IsMatch(text) && symbol.IsMatch(text);
}

int GetStringLengthByte(std::string_view text)
{
    int length = 0;
    for (size_t offset = 0; offset < text.size();)
        length += WeightOf(NextCodePoint(text, offset));
    return length;
}

std::string GetStringByLength(std::string_view text, int length)
{
    for (size_t offset = 0; offset < text.size();)
    {
        auto const start = offset;
        length -= WeightOf(NextCodePoint(text, offset));
        if (length < 0)
            return std::string(text.substr(0, start));
    }
    return std::string(text);
}

}
