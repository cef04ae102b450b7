/*
 * Finds the colour and size tags of a text and keeps those that have a partner. TagAt cuts out a
 * candidate at a bracket and ParseTag decides whether it is a tag. FindRichTextTags then pairs
 * openings with closings, one stack for each kind, so tags of different kinds may overlap.
 */
#include "engine/text/RichText.h"

#include "engine/base/Ascii.h"

#include <algorithm>

namespace Trellis
{

namespace
{

using Kind = RichTextTag::Kind;

// In bytes with both brackets. It also bounds the search for the end behind a stray "<".
constexpr size_t longestTag = 24;
constexpr int largestSize = 500;

std::optional<RichTextTag> ParseTag(std::string_view inside)
{
    if (inside == "/color" || inside == "/size")
        return RichTextTag{.Type = inside == "/color" ? Kind::Color : Kind::Size, .Closes = true};

    auto const equals = inside.find('=');
    if (equals == std::string_view::npos)
        return std::nullopt;
    auto const name = inside.substr(0, equals);
    auto const value = inside.substr(equals + 1);
    if (auto const colour = name == "color" ? Color::Parse(value) : std::nullopt)
        return RichTextTag{.Type = Kind::Color, .Colour = *colour};
    if (auto const size = name == "size" ? ParseNumber<int>(value) : std::nullopt; size && *size > 0 && *size <= largestSize)
        return RichTextTag{.Type = Kind::Size, .Size = static_cast<float>(*size)};
    // A known name with a value that can't be read ends here too, so the tag shows as text.
    return std::nullopt;
}

std::optional<RichTextTag> TagAt(std::string_view text, size_t begin)
{
    auto const length = text.substr(begin, longestTag).find('>');
    // In "<size=30>" the closing bracket is at 8, so 7 bytes lie inside and End is 9 past Begin.
    auto tag = length == std::string_view::npos ? std::nullopt : ParseTag(text.substr(begin + 1, length - 1));
    if (tag)
    {
        tag->Begin = begin;
        tag->End = begin + length + 1;
    }
    return tag;
}

}

std::string EscapeRichText(std::string_view text)
{
    // A word joiner behind the bracket spoils the tag and is itself invisible, also in a text that knows no markup.
    return ReplaceAll(text, "<", "<\u2060");
}

std::vector<RichTextTag> FindRichTextTags(std::string_view text)
{
    std::vector<RichTextTag> paired;
    std::vector<RichTextTag> openColours;
    std::vector<RichTextTag> openSizes;
    // The search goes on just behind the bracket, so "<<size=30>" still yields the inner tag.
    for (auto begin = text.find('<'); begin != std::string_view::npos; begin = text.find('<', begin + 1))
    {
        auto const tag = TagAt(text, begin);
        if (!tag)
            continue;
        auto& open = tag->Type == Kind::Color ? openColours : openSizes;
        if (!tag->Closes)
        {
            open.push_back(*tag);
        }
        else if (!open.empty())
        {
            // A closing tag takes the latest opening of its kind. Openings left on a stack at the
            // end are dropped.
            paired.insert(paired.end(), {open.back(), *tag});
            open.pop_back();
        }
    }
    // Pairs are added when they close, an inner one before its outer one, so the order of the text
    // has to be restored.
    std::ranges::sort(paired, {}, &RichTextTag::Begin);
    return paired;
}

}
