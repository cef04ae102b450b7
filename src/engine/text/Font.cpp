#include "engine/text/Font.h"

#include "engine/drawing/Bitmap.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb.h>

#include <cmath>

namespace Trellis
{

namespace
{

GlyphPicture CopyPicture(FT_GlyphSlot slot, int bytesPerPixel)
{
    auto const& bitmap = slot->bitmap;
    GlyphPicture picture{{static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows)}, slot->bitmap_left, slot->bitmap_top};
    picture.Pixels.reserve(size_t{bitmap.width} * bitmap.rows * bytesPerPixel);
    for (ptrdiff_t row = 0; row < bitmap.rows; ++row)
    {
        auto const* const first = bitmap.buffer + row * bitmap.pitch;
        picture.Pixels.insert(picture.Pixels.end(), first, first + ptrdiff_t{bitmap.width} * bytesPerPixel);
    }
    return picture;
}

}

std::unique_ptr<Font> Font::Open(FT_Library library, std::string const& path, int faceIndex)
{
    FT_Face face = nullptr;
    if (FT_New_Face(library, path.c_str(), faceIndex, &face))
        return nullptr;

    auto* const blob = hb_blob_create_from_file(path.c_str());
    auto* const shaperFace = hb_face_create(blob, faceIndex);
    auto* const shaper = hb_font_create(shaperFace);
    hb_face_destroy(shaperFace);
    hb_blob_destroy(blob);
    return std::unique_ptr<Font>(new Font(face, shaper));
}

Font::~Font()
{
    hb_font_destroy(m_shaper);
    FT_Done_Face(m_face);
}

bool Font::Has(char32_t character) const
{
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(m_shaper, character, &glyph);
}

float Font::UnitsPerEm() const
{
    return static_cast<float>(hb_face_get_upem(hb_font_get_face(m_shaper)));
}

GlyphPicture Font::Rasterise(uint32_t glyph, float pixelSize, float shift)
{
    if (!FT_IS_SCALABLE(m_face))
        return RasteriseColoured(glyph, pixelSize);

    // Light hinting snaps strokes vertically alone: they are sharp, and the shaped widths still hold.
    if (FT_Set_Char_Size(m_face, 0, std::lround(pixelSize * 64), 72, 72)
        || FT_Load_Glyph(m_face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
        return {};
    FT_Outline_Translate(&m_face->glyph->outline, std::lround(shift * 64), 0);
    return FT_Render_Glyph(m_face->glyph, FT_RENDER_MODE_LIGHT) ? GlyphPicture() : CopyPicture(m_face->glyph, 1);
}

// Emoji fonts hold pictures of one large size.
GlyphPicture Font::RasteriseColoured(uint32_t glyph, float pixelSize)
{
    if (FT_Select_Size(m_face, m_face->num_fixed_sizes - 1) || FT_Load_Glyph(m_face, glyph, FT_LOAD_COLOR)
        || m_face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA)
        return {};

    auto large = CopyPicture(m_face->glyph, 4);
    if (large.Pixels.empty())
        return {};
    for (size_t i = 0; i < large.Pixels.size(); i += 4)
        std::swap(large.Pixels[i], large.Pixels[i + 2]);

    auto const scaled = [&](int pixels) { return static_cast<int>(std::lround(pixels * pixelSize / m_face->size->metrics.y_ppem)); };
    PixelSize const size{std::max(scaled(large.Size.Width), 1), std::max(scaled(large.Size.Height), 1)};
    return {size, scaled(large.Left), scaled(large.Top), true, Bitmap(large.Size, std::move(large.Pixels)).Scaled(size).TakePixels()};
}

}
