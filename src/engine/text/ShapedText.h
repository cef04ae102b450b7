#pragma once

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis
{

class Font;

struct ShapedGlyph
{
    uint32_t Index = 0;
    Vec2 Offset; // From the origin of its cluster.
};

// What tags have set.
struct TextStyle
{
    std::optional<Color> Colour;
    std::optional<float> Size;
};

// What shows as one letter and is never split: a character with its marks.
struct TextCluster
{
    enum class Kind : uint8_t
    {
        Letter,
        Blank,
        LineBreak,
    };

    Font* Face = nullptr;
    int Start = 0; // In UTF-16 units of the source.
    float Advance = 0;
    uint32_t FirstGlyph = 0;
    uint32_t EndGlyph = 0;
    uint32_t Style = 0;
    Kind Type = Kind::Letter;
    bool MayStartLine = false;
    bool IsFullWidth = false;
};

// The glyphs of a text. Its measures are in parts of the font size, so it serves every size and width.
struct ShapedText
{
    // Recent texts are kept, so asking again costs one look-up.
    static std::shared_ptr<ShapedText const> Of(std::string_view text, bool isBold, bool isRichText);
    static void ForgetAll();

    std::string Source;
    bool IsBold = false;
    bool IsRichText = false;
    int Length = 0;
    std::vector<TextCluster> Clusters;
    std::vector<ShapedGlyph> Glyphs;
    std::vector<TextStyle> Styles;
};

}
