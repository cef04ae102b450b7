/*
 * Shortens a label's text to a number of lines, and measures lines by adding up the widths of
 * their characters. TruncateText lays out the container, finds the last line that may stay, takes
 * characters off its end until the ellipsis fits, then sets the text and lays out again. Character
 * indices count UTF-16 units, whereas tags are found by their offset in the string itself.
 */
#include "core/extensions/TextExtensions.h"

#include "engine/objects/SceneObject.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf16.h"

namespace Corvelle
{

namespace
{

float WidthOfRange(TextLayout const& layout, int start, int end)
{
    float width = 0;
    for (auto index = start; index < end; ++index)
        width += layout.CharacterWidth(index);
    return width;
}

float WorldScaleX(SceneObject const& object)
{
    return object.LocalToWorld().ApplyToVector({1, 0}).Length();
}

// The tags behind the cut stay: one that lost its partner would show as text.
std::string CutBefore(std::string_view text, int end, bool isRichText)
{
    auto const kept = TrimWhiteSpaceEnd(Utf16Prefix(text, end));
    std::string result(kept);
    for (auto const& tag : isRichText ? FindRichTextTags(text) : std::vector<RichTextTag>())
    {
        // Tags that begin before the cut are in the kept part already; adding them here again
        // would double them.
        if (tag.Begin >= kept.size())
            result += text.substr(tag.Begin, tag.End - tag.Begin);
    }
    return result;
}

}

void TruncateText(Text& label, std::string_view text, SceneObject& container, int maxLineCount)
{
    if (maxLineCount < 1)
        throw std::invalid_argument("a truncated text keeps at least one line");
    container.LayOutNow();
    auto const& layout = label.Layout();
    if (layout.LineCount() <= maxLineCount)
        return;

    auto const [start, nextStart] = GetLineRange(layout, maxLineCount - 1);
    // Trimming a blank line can run back into the line before, so the end is held at this line's
    // start.
    auto end = std::max(start, Utf16Length(TrimWhiteSpaceEnd(Utf16Prefix(text, nextStart))));
    auto const ellipsisWidth = GetLineWidth(TextLayout(TextLayout::ellipsis, label.Settings()), 0);
    // Character widths are in the label's own units: a container 300 wide at scale 1 offers 600 to
    // a label at scale 0.5.
    auto const available = container.Size().X * WorldScaleX(container) / WorldScaleX(label.Node());
    if (ellipsisWidth + WidthOfRange(layout, start, end) > available && ellipsisWidth < available)
    {
        // With an ellipsis 12 wide and characters 5 wide, three go: 5 and 10 are not yet above 12,
        // 15 is.
        for (float removed = 0; removed <= ellipsisWidth && end > start;)
            removed += layout.CharacterWidth(--end);
    }

    label.SetText(CutBefore(text, end, label.Settings().IsRichText).append(TextLayout::ellipsis));
    container.LayOutNow();
}

std::pair<int, int> GetLineRange(TextLayout const& layout, int lineIndex)
{
    if (lineIndex < 0 || lineIndex >= layout.LineCount())
        return {0, layout.CharacterCount()};
    auto const lines = layout.Lines();
    return {lines[lineIndex].Start, lineIndex + 1 < layout.LineCount() ? lines[lineIndex + 1].Start : layout.CharacterCount()};
}

float GetLineWidth(TextLayout const& layout, int lineIndex)
{
    auto const [start, end] = GetLineRange(layout, lineIndex);
    return WidthOfRange(layout, start, end);
}

}
