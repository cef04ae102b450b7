/*
 * Breaks shaped text into lines, places them in a box and answers where carets and characters lie.
 * Generate shapes the source only when the text, its weight or the rich text flag has changed.
 * Then it runs BreakLines and PlaceLines for one font size after another until the result fits or
 * the smallest size is reached. Cluster advances are kept in parts of the font size, so another
 * size needs no new shaping. CaretAt, IndexAt and the other queries on lines read what the last
 * Generate left, so it has to come first.
 */
#include "engine/text/TextLayout.h"

#include "engine/base/Shutdown.h"
#include "engine/text/ShapedText.h"

#include <algorithm>
#include <cmath>

namespace Trellis
{

namespace
{

using Kind = TextCluster::Kind;

// The measures of the primary font, in parts of its size. They hold for fallback fonts too, so that one odd character moves no line.
constexpr float ascent = 0.92f;
constexpr float letterHeight = 1.15f;

// A text in a box of its own width must not wrap over a rounding error.
constexpr float tolerance = 0.05f;

struct Measuring
{
    TextLayout Layout;
};

// One layout serves all measurements, so asking again for the same text and settings returns at
// once. Without a minimum size the text is measured at its full size, never shrunk.
Vec2 Measure(std::string_view text, TextLayoutSettings settings)
{
    settings.MinFontSize = 0;
    auto& layout = Singleton<Measuring>().Layout;
    layout.Generate(text, settings);
    return layout.Size();
}

// How much of the spare room lies before the text; both alignments count start, middle, end.
float Lead(auto alignment, float extent, float size)
{
    // The alignments count 0, 1, 2: a text of 60 in an extent of 100 starts at 0, 20 or 40. A text
    // wider than the extent gets a negative lead and hangs over. An unlimited extent must give 0,
    // or infinity would enter the positions.
    return std::isinf(extent) ? 0 : (extent - size) * static_cast<float>(alignment) / 2;
}

}

float TextLayout::PreferredWidth(std::string_view text, TextLayoutSettings settings)
{
    settings.Extents.X = TextLayoutSettings::unlimited;
    return std::ceil(Measure(text, settings).X);
}

float TextLayout::PreferredHeight(std::string_view text, TextLayoutSettings settings)
{
    // Generate grants the same tolerance, so a height of 40.03 becomes 40 and not 41, and still
    // fits.
    return std::ceil(Measure(text, settings).Y - tolerance);
}

void TextLayout::Generate(std::string_view text, TextLayoutSettings const& settings)
{
    // A newly shaped text is laid out even under equal settings. Only the same text with the same
    // settings returns early.
    if (!m_shaped || m_shaped->IsBold != settings.IsBold || m_shaped->IsRichText != settings.IsRichText || m_shaped->Source != text)
        m_shaped = ShapedText::Of(text, settings.IsBold, settings.IsRichText);
    else if (settings == m_settings)
        return;
    m_settings = settings;

    // Goes down in steps of one and ends exactly on the minimum: 20.5 with a minimum of 18 tries
    // 20.5, 19.5, 18.5 and 18.
    for (auto size = settings.FontSize;; size = std::max(size - 1, settings.MinFontSize))
    {
        m_shrink = size < settings.FontSize ? size / settings.FontSize : 1;
        // BreakLines stands first because it must run even where words may be split.
        auto const suitsWords = BreakLines() || settings.SplitsWords;
        PlaceLines();
        auto const fits = m_size.X <= settings.Extents.X + tolerance && m_size.Y <= settings.Extents.Y + tolerance;
        if (settings.MinFontSize <= 0 || size <= settings.MinFontSize || (fits && suitsWords && !m_isCut))
            return;
    }
}

// Fills m_lines and tells whether every word stayed whole. Even an empty text gets a line, which
// CaretAt and IndexAt rely on.
bool TextLayout::BreakLines()
{
    auto const& clusters = m_shaped->Clusters;
    bool splitsWord = false;
    m_lines.clear();
    m_isCut = false;
    for (size_t first = 0;;)
    {
        auto const end = EndOfLineFrom(first, splitsWord);
        AddLine(first, end);
        auto& line = m_lines.back();
        auto const isLastAllowed = LineCount() == m_settings.MaxLines;
        // Blanks and line breaks left over after the last allowed line cause no ellipsis, only
        // letters do.
        auto const dropsLetters = isLastAllowed && std::ranges::count(Clusters(end, clusters.size()), Kind::Letter, &TextCluster::Type) > 0;
        if (dropsLetters || (m_settings.MaxLines > 0 && !m_settings.Wraps && line.Box.Width > m_settings.Extents.X + tolerance))
            CutLine(line);

        // A break at the very end opens one more, empty line, so that a caret can stand there.
        auto const endsInBreak = end > first && clusters[end - 1].Type == Kind::LineBreak;
        if (isLastAllowed || (end == clusters.size() && !endsInBreak))
            return !splitsWord;
        first = end;
    }
}

// Blanks may hang over the edge. A word is split only when it is wider than the line.
size_t TextLayout::EndOfLineFrom(size_t first, bool& splitsWord) const
{
    auto const& clusters = m_shaped->Clusters;
    auto const room = m_settings.Wraps ? m_settings.Extents.X + tolerance : TextLayoutSettings::unlimited;
    auto wordStart = first;
    float width = 0;
    for (auto i = first; i < clusters.size(); ++i)
    {
        auto const& cluster = clusters[i];
        if (cluster.Type == Kind::LineBreak)
            return i + 1;
        // Comes before the test of the width, so that a letter that may start a line and does not
        // fit moves down by itself.
        if (cluster.MayStartLine)
            wordStart = i;
        width += WidthOf(cluster);
        // With clusters 10 wide and room for 50, "ab cde" overflows at the e and the line ends at
        // 3, before the c. The test i > first leaves at least one cluster on each line; without it
        // a box narrower than a letter would never let BreakLines advance.
        if (width > room && cluster.Type == Kind::Letter && i > first)
        {
            splitsWord |= wordStart == first;
            return wordStart == first ? i : wordStart;
        }
    }
    return clusters.size();
}

void TextLayout::AddLine(size_t first, size_t end)
{
    auto const& clusters = m_shaped->Clusters;
    // For an empty text end is 0, and the first test keeps clusters[end - 1] from being read.
    auto const endsParagraph = end == clusters.size() || clusters[end - 1].Type == Kind::LineBreak;
    auto width = WidthOf(Clusters(first, end));
    // Blanks at the end of a paragraph count in the width as long as they fit. At a wrap they
    // never do, or centred and right-aligned lines would stand too far left.
    if (!endsParagraph || (m_settings.Wraps && width > m_settings.Extents.X + tolerance))
    {
        for (auto i = end; i > first && clusters[i - 1].Type != Kind::Letter; --i)
            width -= WidthOf(clusters[i - 1]);
    }
    // The first line starts at 0 even if a tag stands before its first cluster.
    m_lines.push_back({.Start = first == 0 ? 0 : StartOf(first), .Box = {.Width = width}, .FirstCluster = first, .EndCluster = end});
}

// A cut line is filled letter by letter: a title should show as much as it can, not stop at the last whole word.
void TextLayout::CutLine(TextLine& line)
{
    auto const& clusters = m_shaped->Clusters;
    m_ellipsis = ShapedText::Of(ellipsis, m_settings.IsBold, false);
    auto width = WidthOf(m_ellipsis->Clusters);
    // The room for the ellipsis is taken first. With a room of 100, an ellipsis of 20 and letters
    // of 30, two letters stay and the line is 80 wide. If not even one letter fits, the ellipsis
    // stands alone.
    line.Box.Width = width;
    line.EndCluster = line.FirstCluster;
    // Runs past the former end of the line, up to the end of the paragraph, so letters of a word
    // that had wrapped can fill the rest.
    for (auto i = line.FirstCluster; i < clusters.size() && clusters[i].Type != Kind::LineBreak; ++i)
    {
        width += WidthOf(clusters[i]);
        if (width > m_settings.Extents.X + tolerance)
            break;
        if (clusters[i].Type == Kind::Letter)
        {
            line.Box.Width = width;
            line.EndCluster = i + 1;
        }
    }
    line.EndsInEllipsis = true;
    m_isCut = true;
}

void TextLayout::PlaceLines()
{
    m_size = {};
    float top = 0;
    for (auto& line : m_lines)
    {
        auto const size = LargestSizeIn(line);
        // What the line height has beyond the letters is split evenly above and below them. A line
        // height of 60 at font size 40 leaves 60 - 46 = 14, so 7 on each side.
        auto const leading = std::max(m_settings.LineHeight * m_shrink - letterHeight * FittedFontSize(), 0.0f);
        line.Box.Height = letterHeight * size + leading;
        line.Box.X = Lead(m_settings.Align, m_settings.Extents.X, line.Box.Width);
        line.Box.Y = top - line.Box.Height;
        line.Baseline = top - leading / 2 - ascent * size;
        // Y is the lower edge, so the spacing factor counts between lines but not after the last.
        // Two lines of 60 with a factor of 1.5 are 150 high.
        m_size = {std::max(m_size.X, line.Box.Width), -line.Box.Y};
        top -= line.Box.Height * m_settings.LineSpacing;
    }

    // The vertical shift needs the height of all lines, hence the second pass.
    auto const above = Lead(m_settings.VerticalAlign, m_settings.Extents.Y, m_size.Y);
    for (auto& line : m_lines)
    {
        line.Box.Y -= above;
        line.Baseline -= above;
    }
}

float TextLayout::LargestSizeIn(TextLine const& line) const
{
    auto size = FittedFontSize();
    // Each tag adds a style, so a single style means that no tag changes a size.
    if (m_shaped->Styles.size() == 1)
        return size;
    for (auto const& cluster : Clusters(line.FirstCluster, line.EndCluster))
        size = std::max(size, SizeOf(cluster));
    return size;
}

float TextLayout::SizeOf(TextCluster const& cluster) const
{
    // Shrinking applies to sizes from tags too. Clusters of the ellipsis have style 0, the plain
    // one at the front of every text's styles.
    return m_shaped->Styles[cluster.Style].Size.value_or(m_settings.FontSize) * m_shrink;
}

float TextLayout::WidthOf(TextCluster const& cluster) const
{
    return cluster.Type == Kind::LineBreak ? 0 : cluster.Advance * SizeOf(cluster) + m_settings.LetterSpacing;
}

float TextLayout::WidthOf(std::span<TextCluster const> clusters) const
{
    float width = 0;
    for (auto const& cluster : clusters)
        width += WidthOf(cluster);
    return width;
}

std::span<TextCluster const> TextLayout::Clusters(size_t first, size_t end) const
{
    return std::span(m_shaped->Clusters).subspan(first, end - first);
}

// The first cluster that starts at or after the index. An index inside a tag or a cluster leads to
// the next cluster, one past the end to the number of clusters.
size_t TextLayout::ClusterFrom(int index) const
{
    auto const& clusters = m_shaped->Clusters;
    return std::ranges::lower_bound(clusters, index, {}, &TextCluster::Start) - clusters.begin();
}

int TextLayout::StartOf(size_t cluster) const
{
    return cluster < m_shaped->Clusters.size() ? m_shaped->Clusters[cluster].Start : m_shaped->Length;
}

int TextLayout::LineOf(int index) const
{
    // The last line that starts at or before the index; a negative index gives the first line.
    return std::max(static_cast<int>(std::ranges::upper_bound(m_lines, index, {}, &TextLine::Start) - m_lines.begin()) - 1, 0);
}

int TextLayout::CharacterCount() const
{
    return m_shaped ? m_shaped->Length : 0;
}

float TextLayout::CharacterWidth(int index) const
{
    if (index < 0 || index >= CharacterCount())
        return 0;
    auto const cluster = ClusterFrom(index);
    // Inside a tag or a cluster the search lands on a later start, so the width is 0.
    return StartOf(cluster) == index ? WidthOf(m_shaped->Clusters[cluster]) : 0;
}

Rect TextLayout::CaretAt(int index) const
{
    auto const& line = m_lines[LineOf(index)];
    // Clamped because a cut line ends early: an index among its hidden letters puts the caret
    // behind the last one shown.
    auto const before = Clusters(line.FirstCluster, std::clamp(ClusterFrom(index), line.FirstCluster, line.EndCluster));
    auto const x = line.Box.X + WidthOf(before);
    return {m_settings.Wraps ? std::min(x, m_settings.Extents.X) : x, line.Box.Y, 0, line.Box.Height};
}

int TextLayout::IndexAt(Vec2 point) const
{
    // The last line is left out of the search and so takes every point below the others.
    auto const line = std::find_if(m_lines.begin(), m_lines.end() - 1, [&](auto const& each) { return point.Y >= each.Box.Y; });

    // The place behind the last cluster of a line is the start of the next one.
    auto const last = line + 1 == m_lines.end() || line->EndCluster == line->FirstCluster ? line->EndCluster : line->EndCluster - 1;
    auto x = line->Box.X;
    for (auto const& cluster : Clusters(line->FirstCluster, last))
    {
        auto const width = WidthOf(cluster);
        // The middle of a cluster decides: on one from 0 to 10, a point at 4 gives the place
        // before it, a point at 6 goes on.
        if (point.X < x + width / 2)
            return cluster.Start;
        x += width;
    }
    return StartOf(last);
}

int TextLayout::NextIndex(int index) const
{
    return StartOf(ClusterFrom(index + 1));
}

int TextLayout::PreviousIndex(int index) const
{
    auto const cluster = ClusterFrom(index);
    return cluster == 0 ? 0 : StartOf(cluster - 1);
}

void TextLayout::AppendGlyphs(TextLine const& line, std::vector<PlacedGlyph>& glyphs) const
{
    Vec2 pen{line.Box.X, line.Baseline};
    auto const colourOf = [&](TextCluster const& cluster) { return m_shaped->Styles[cluster.Style].Colour; };
    auto const append = [&](ShapedText const& text, TextCluster const& cluster, int character, std::optional<Color> const& colour)
    {
        auto const size = SizeOf(cluster);
        // Blanks add no glyph but still move the pen.
        for (auto i = cluster.FirstGlyph; i < cluster.EndGlyph && cluster.Type == Kind::Letter; ++i)
        {
            auto const& glyph = text.Glyphs[i];
            glyphs.push_back({cluster.Face, glyph.Index, size, pen + glyph.Offset * size, colour, character, cluster.IsFullWidth});
        }
        pen.X += WidthOf(cluster);
    };

    for (auto const& cluster : Clusters(line.FirstCluster, line.EndCluster))
        append(*m_shaped, cluster, cluster.Start, colourOf(cluster));
    if (!line.EndsInEllipsis)
        return;
    // If the cut left no letter on the line, its first hidden cluster gives the ellipsis its
    // colour.
    auto const& lastShown = m_shaped->Clusters[std::max(line.EndCluster, line.FirstCluster + 1) - 1];
    for (auto const& cluster : m_ellipsis->Clusters)
        append(*m_ellipsis, cluster, StartOf(line.EndCluster), colourOf(lastShown));
}

}
