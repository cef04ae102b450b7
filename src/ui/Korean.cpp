#include "ui/Korean.h"

#include <algorithm>
#include <array>
#include <optional>

namespace Corvelle::UI
{

namespace
{

struct Josa
{
    std::string_view Pattern;
    std::string_view AfterConsonant;
    std::string_view Otherwise;
    bool (*EndsInConsonant)(char32_t) = Korean::HasJong;
};

constexpr std::array<Josa, 9> particles{{
    {"(이)가", "이", "가"},
    {"(와)과", "과", "와"},
    {"(을)를", "을", "를"},
    {"(은)는", "은", "는"},
    {"(아)야", "아", "야"},
    {"(이)야", "이야", "야"},
    {"(이)여", "이여", "여"},
    {"(으)로", "으로", "로", Korean::HasJongExceptRieul},
    {"(이)라", "이라", "라"},
}};

int FinalConsonantOf(char32_t character)
{
    return character >= 0xAC00 && character <= 0xD7A3 ? static_cast<int>(character - 0xAC00) % 28 : 0;
}

// Every Hangul syllable takes three bytes; any other character gives 0.
char32_t LastSyllableOf(std::string_view text)
{
    if (text.size() < 3)
        return 0;
    auto const byte
        = [tail = text.substr(text.size() - 3)](size_t index) { return static_cast<char32_t>(static_cast<uint8_t>(tail[index])); };
    return (byte(0) & 0xF0) == 0xE0 ? (byte(0) & 0x0F) << 12 | (byte(1) & 0x3F) << 6 | (byte(2) & 0x3F) : 0;
}

std::optional<char32_t> DecidingCharacter(std::string_view before)
{
    constexpr std::string_view endOfTitle = "〉";
    while (before.ends_with(']'))
    {
        auto const opening = before.rfind('[');
        if (opening == std::string_view::npos || opening == 0)
            return std::nullopt;
        before = before.substr(0, opening);
    }
    if (before.ends_with(endOfTitle))
        before.remove_suffix(endOfTitle.size());
    return LastSyllableOf(before);
}

}

std::string Korean::Replace(std::string_view format, std::span<FormatArgument const> arguments)
{
    auto const fill = [&](std::string_view part) { return FormatWith(Culture::Korean, part, arguments); };
    std::string result;
    size_t copied = 0;
    for (auto position = format.find('('); position != std::string_view::npos; position = format.find('(', position + 1))
    {
        auto const josa
            = std::ranges::find_if(particles, [&](Josa const& each) { return format.substr(position).starts_with(each.Pattern); });
        if (josa == particles.end())
            continue;
        result += fill(format.substr(copied, position - copied));
        auto const decider = DecidingCharacter(result);
        if (!decider)
            return fill(format);
        result += result.empty() || josa->EndsInConsonant(*decider) ? josa->AfterConsonant : josa->Otherwise;
        copied = position + josa->Pattern.size();
    }
    return result += fill(format.substr(copied));
}

bool Korean::HasJong(char32_t character)
{
    return FinalConsonantOf(character) != 0;
}

bool Korean::HasJongExceptRieul(char32_t character)
{
    constexpr int rieul = 8;
    return HasJong(character) && FinalConsonantOf(character) != rieul;
}

}
