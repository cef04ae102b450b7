/*
 * Turns laid-out glyphs into textured quads and draws them. Build collects the glyphs of the
 * visible lines, picks a raster size and a pixel position for each, fetches it from the atlas and
 * stores a quad. Draw then reads the same stored quads, so changes made through the returned span
 * reach the screen. The buffers are shared and refilled by each Build, so a text has to be drawn
 * before the next one is built.
 */
#include "engine/text/GlyphMesh.h"

#include "engine/base/Shutdown.h"
#include "engine/drawing/Renderer.h"

#include <cmath>

namespace Trellis
{

namespace
{

constexpr float largestRasterSize = 256;

// Sizes come in steps, so that a text which grows in an animation does not fill the atlas with a new set of glyphs in every frame.
float RasterSize(float pixels)
{
    // For example, 17.1 becomes 17, 30.3 becomes 30.5 and 65 becomes 66.
    auto const step = pixels < 24 ? 0.25f : pixels < 64 ? 0.5f : 2.0f;
    return std::clamp(std::round(pixels / step) * step, 1.0f, largestRasterSize);
}

struct SnappedOrigin
{
    Vec2 Position;
    uint16_t ShiftInQuarters = 0;
};

// Hangul has thousands of glyphs and long upright strokes, so it stands on whole pixels. Narrow letters need quarters to be spaced evenly.
SnappedOrigin Snap(Affine const& toPixels, Vec2 origin, bool isFullWidth)
{
    // Snapping makes sense just for a transform without rotation or skew. D may be negative, for
    // an axis that points the other way, but not zero, as it divides below.
    if (toPixels.B != 0 || toPixels.C != 0 || toPixels.A <= 0 || toPixels.D == 0)
        return {origin};

    auto const exact = toPixels.Apply(origin);
    auto const steps = isFullWidth ? 1.0f : GlyphAtlas::quartersPerPixel;
    // At x = 10.3 a narrow letter rounds to 10.25, which gives pixel 10 and shift 1. At 10.9 it
    // rounds to 11 with shift 0, so the shift stays within 0 to 3.
    auto const x = std::round(exact.X * steps) / steps;
    Vec2 const whole{std::floor(x), std::round(exact.Y)};
    // The correction is found in pixels, so it is divided by the scale to return to the object's
    // space.
    return {origin + (whole - exact) * Vec2{1 / toPixels.A, 1 / toPixels.D},
        static_cast<uint16_t>((x - whole.X) * GlyphAtlas::quartersPerPixel)};
}

}

GlyphMesh& GlyphMesh::Get()
{
    return Singleton<GlyphMesh>();
}

std::span<GlyphQuad> GlyphMesh::Build(Renderer const& renderer, TextLayout const& layout, Vec2 origin, Color colour, Color tint)
{
    m_glyphs.clear();
    m_quads.clear();
    auto const scale = renderer.PixelScale();
    for (auto const& line : layout.Lines())
    {
        // The scale divides further down, so nothing is collected when it is zero.
        if (scale > 0 && renderer.IsVisible(Rect::FromCorners(origin + line.Box.Min(), origin + line.Box.Max())))
            layout.AppendGlyphs(line, m_glyphs);
    }

    for (auto const& placed : m_glyphs)
    {
        auto const pixels = placed.Size * scale;
        auto const rasterSize = RasterSize(pixels);
        auto const snapped = Snap(renderer.Transform(), origin + placed.Origin, placed.IsFullWidth);
        // The steps of RasterSize are multiples of a quarter, so nothing is lost here: 17.25
        // becomes 69.
        auto const sizeInQuarters = static_cast<uint16_t>(rasterSize * GlyphAtlas::quartersPerPixel);
        auto const glyph = m_atlas.Get({placed.Face, placed.Index, sizeInQuarters, snapped.ShiftInQuarters});
        if (!glyph.Page)
            continue;

        // Up to 256 pixels a texel covers one pixel, which keeps the edges sharp. Beyond that the
        // picture is stretched: at 512 pixels a texel covers two.
        auto const unitsPerTexel = std::max(pixels / largestRasterSize, 1.0f) / scale;
        auto const box
            = Rect::FromCorners(snapped.Position + glyph.Box.Min() * unitsPerTexel, snapped.Position + glyph.Box.Max() * unitsPerTexel);
        // A colour from a tag replaces that of the text but still fades with its alpha. Coloured
        // glyphs keep their own colours and take just the alpha and the tint.
        auto const own = placed.Colour ? placed.Colour->WithAlpha(placed.Colour->A * colour.A) : colour;
        auto const shown = glyph.IsColoured ? Color::White().WithAlpha(own.A) : own;
        m_quads.emplace_back(placed.Character, box, shown * tint, glyph.Page, glyph.Uv);
    }
    return m_quads;
}

void GlyphMesh::Draw(Renderer& renderer, Material const* material)
{
    for (auto quad = m_quads.begin(); quad != m_quads.end();)
    {
        auto* const page = quad->Page;
        m_vertices.clear();
        // Neighbours on the same page share one draw call. The quads aren't sorted by page, so
        // they are drawn in the order of the text.
        for (; quad != m_quads.end() && quad->Page == page; ++quad)
        {
            auto const& [character, box, colour, texture, uv] = *quad;
            auto const add = [this, tint = colour](float x, float y, float u, float v)
            {
                auto& vertex = m_vertices.emplace_back();
                vertex.Position = {x, y};
                vertex.Uv = {u, v};
                vertex.Tint = tint;
            };
            // Four corners clockwise from the upper left. Texture coordinates count from the top,
            // so the upper edge of the box goes with uv.Y.
            add(box.X, box.Top(), uv.X, uv.Y);
            add(box.Right(), box.Top(), uv.Right(), uv.Y);
            add(box.Right(), box.Y, uv.Right(), uv.Top());
            add(box.X, box.Y, uv.X, uv.Top());
        }
        renderer.DrawQuads(m_vertices, page, material);
    }
}

}
