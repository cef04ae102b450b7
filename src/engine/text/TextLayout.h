#pragma once

#include "engine/base/Color.h"
#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

#include <limits>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

namespace Trellis
{

class Font;
struct ShapedText;
struct TextCluster;

TRELLIS_ENUM(TextAlign, uint8_t, Left, Center, Right);
TRELLIS_ENUM(VerticalAlign, uint8_t, Top, Middle, Bottom);

struct TextLayoutSettings
{
    static constexpr float unlimited = std::numeric_limits<float>::infinity();

    float FontSize = 36;
    float MinFontSize = 0; // Above 0, a text that does not fit shrinks down to this size.
    bool SplitsWords = false; // Does not shrink a text for a word that is wider than the line.
    bool IsBold = false;
    bool IsRichText = true;
    float LineHeight = 0; // A line is never lower than its letters need.
    float LineSpacing = 1; // A factor on the step from one line to the next.
    float LetterSpacing = 0;
    TextAlign Align = TextAlign::Left;
    Trellis::VerticalAlign VerticalAlign = VerticalAlign::Middle;
    bool Wraps = true;
    int MaxLines = 0; // Above 0, what does not fit is cut and ends in " ...".
    Vec2 Extents = {unlimited, unlimited};

    bool operator==(TextLayoutSettings const&) const = default;
};

struct TextLine
{
    int Start = 0; // The index of its first character.
    Rect Box; // As wide as its characters, without the blanks at which it was wrapped.
    float Baseline = 0;
    bool EndsInEllipsis = false;
    size_t FirstCluster = 0;
    size_t EndCluster = 0;
};

struct PlacedGlyph
{
    Font* Face = nullptr;
    uint32_t Index = 0;
    float Size = 0;
    Vec2 Origin;
    std::optional<Color> Colour; // Given by a tag.
    int Character = 0;
    bool IsFullWidth = false;
};

// A text broken into lines. Indices count the UTF-16 units of the text as given, tags included. Positions count from the upper left corner
// of the extents, so their y is negative.
class TextLayout
{
public:
    static constexpr std::string_view ellipsis = " ...";

    TextLayout() = default;
    TextLayout(std::string_view text, TextLayoutSettings const& settings) { Generate(text, settings); }

    // The width of the text without wrapping, and its height at the width of the extents. An empty text is one line high.
    static float PreferredWidth(std::string_view text, TextLayoutSettings);
    static float PreferredHeight(std::string_view text, TextLayoutSettings);

    // Costs next to nothing when neither text nor settings have changed.
    void Generate(std::string_view text, TextLayoutSettings const&);

    TextLayoutSettings const& Settings() const { return m_settings; }
    Vec2 Size() const { return m_size; }
    float FittedFontSize() const { return m_settings.FontSize * m_shrink; }

    std::span<TextLine const> Lines() const { return m_lines; }
    int LineCount() const { return static_cast<int>(m_lines.size()); }
    int LineOf(int index) const;

    int CharacterCount() const;
    // What shows as one letter has its whole width at its first unit. Tags have none.
    float CharacterWidth(int index) const;

    // The place before a character, as high as its line and without width.
    Rect CaretAt(int index) const;
    // The place between letters that lies nearest to the point, and those on either side of an index.
    int IndexAt(Vec2) const;
    int NextIndex(int index) const;
    int PreviousIndex(int index) const;

    // White space has no glyph.
    void AppendGlyphs(TextLine const&, std::vector<PlacedGlyph>&) const;

private:
    bool BreakLines();
    size_t EndOfLineFrom(size_t first, bool& splitsWord) const;
    void AddLine(size_t first, size_t end);
    void CutLine(TextLine&);
    void PlaceLines();
    float LargestSizeIn(TextLine const&) const;
    float SizeOf(TextCluster const&) const;
    float WidthOf(TextCluster const&) const;
    float WidthOf(std::span<TextCluster const>) const;
    std::span<TextCluster const> Clusters(size_t first, size_t end) const;
    size_t ClusterFrom(int index) const;
    int StartOf(size_t cluster) const;

    TextLayoutSettings m_settings;
    std::shared_ptr<ShapedText const> m_shaped;
    std::shared_ptr<ShapedText const> m_ellipsis;
    std::vector<TextLine> m_lines;
    Vec2 m_size;
    float m_shrink = 1;
    bool m_isCut = false;
};

}
