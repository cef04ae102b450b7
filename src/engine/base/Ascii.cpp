/*
 * Trims, recases, compares, splits and replaces text byte by byte, without a locale. Trim, Split
 * and SplitWords return views into the caller's text, which must outlive them; the case and
 * replacement functions build new strings.
 */
#include "engine/base/Ascii.h"

#include <algorithm>

namespace Trellis
{

namespace
{

constexpr std::string_view blanks = " \t\r\n";

char Lower(char c)
{
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
}

char Upper(char c)
{
    return c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c;
}

}

std::string_view Trim(std::string_view text)
{
    auto const first = text.find_first_not_of(blanks);
    // Text of blanks alone gives an empty view. For " ab " the first index is 1 and the last is 2,
    // so the length is 2 - 1 + 1 = 2.
    return first == std::string_view::npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string ToLower(std::string_view text)
{
    std::string result(text);
    std::ranges::transform(result, result.begin(), Lower);
    return result;
}

std::string ToUpper(std::string_view text)
{
    std::string result(text);
    std::ranges::transform(result, result.begin(), Upper);
    return result;
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b)
{
    return std::ranges::equal(a, b, {}, Lower, Lower);
}

std::vector<std::string_view> Split(std::string_view text, char separator)
{
    std::vector<std::string_view> pieces;
    for (auto end = text.find(separator); end != std::string_view::npos; end = text.find(separator))
    {
        pieces.push_back(text.substr(0, end));
        text.remove_prefix(end + 1);
    }
    pieces.push_back(text);
    return pieces;
}

std::vector<std::string_view> SplitWords(std::string_view text)
{
    std::vector<std::string_view> words;
    // Trimming puts the next word at the front, so the size of the last word is exactly what to
    // skip. Runs of blanks yield no empty words.
    for (text = Trim(text); !text.empty(); text = Trim(text.substr(words.back().size())))
        words.push_back(text.substr(0, text.find_first_of(blanks)));
    return words;
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to)
{
    std::string result;
    // Inserted text is not searched again: "aa" to "a" turns "aaa" into "aa". An empty pattern
    // would match at 0 without end, so it leaves the text unchanged.
    for (auto at = text.find(from); !from.empty() && at != std::string_view::npos; at = text.find(from))
    {
        result.append(text.substr(0, at)).append(to);
        text.remove_prefix(at + from.size());
    }
    return result.append(text);
}

}
