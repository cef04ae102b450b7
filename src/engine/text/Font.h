#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Geometry.h"

#include <memory>
#include <string>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;

namespace Trellis
{

// Rows count from the top. Left and Top lead from the glyph's origin on the baseline to its upper left corner.
struct GlyphPicture
{
    PixelSize Size;
    int Left = 0;
    int Top = 0;
    bool IsColoured = false; // Four bytes a pixel, as in a Bitmap, instead of one of coverage.
    Bytes Pixels{};
};

// One face of a font file.
class Font
{
public:
    // Nothing for a file that is missing or no font.
    static std::unique_ptr<Font> Open(FT_LibraryRec_*, std::string const& path, int faceIndex);

    Font(Font const&) = delete;
    Font& operator=(Font const&) = delete;
    ~Font();

    bool Has(char32_t) const;

    // Shapes in the font's own units, so that one shaping serves every size.
    hb_font_t* Shaper() const { return m_shaper; }
    float UnitsPerEm() const;

    // The shift moves the glyph to the right by a part of a pixel. A glyph that is broken gives an empty picture.
    GlyphPicture Rasterise(uint32_t glyph, float pixelSize, float shift);

private:
    Font(FT_FaceRec_* face, hb_font_t* shaper)
        : m_face(face)
        , m_shaper(shaper)
    {
    }

    GlyphPicture RasteriseColoured(uint32_t glyph, float pixelSize);

    FT_FaceRec_* m_face;
    hb_font_t* m_shaper;
};

}
