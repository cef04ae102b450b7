/*
 * Shows a picture that is either a texture or a vector drawing, which is rasterised for the size
 * it takes on the target. Load finds sprites by path and keeps them, so that users of one path
 * share one Sprite. Draw and DrawSliced obtain a texture and hand it to the Renderer, or draw
 * nothing when there is none. Destroy empties a sprite that others may still hold, and the next
 * Load of its path reads the file again.
 */
#include "engine/drawing/Sprite.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/VectorPicture.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Resources.h"

#include <array>
#include <map>

namespace Trellis
{

namespace
{

struct BuiltInSprites
{
    // Also keeps null for paths without a readable picture, so that these are not searched for and
    // logged again.
    std::map<std::string, std::shared_ptr<Sprite>, std::less<>> ByPath;
};

std::shared_ptr<Sprite> ReadSvg(std::string const& path, std::string const& file)
{
    return std::make_shared<Sprite>(std::make_shared<VectorPicture>(path, Resources::ReadText(file)));
}

std::shared_ptr<Sprite> ReadPng(std::string const& path, std::string const& file)
{
    auto bitmap = Bitmap::Decode(Resources::Read(file));
    if (!bitmap)
        throw std::runtime_error("it is no PNG picture");
    auto texture = Texture::Create(std::move(*bitmap));
    texture->SetName(path);
    return std::make_shared<Sprite>(std::move(texture));
}

std::shared_ptr<Sprite> Read(std::string const& path)
{
    // The SVG wins if both files exist. One that fails to read is logged, and the next ending
    // still gets its turn.
    for (auto const& [ending, read] : {std::pair{".svg", &ReadSvg}, std::pair{".png", &ReadPng}})
    {
        auto const file = path + ending;
        try
        {
            if (Resources::Exists(file))
                return read(path, file);
        }
        catch (std::runtime_error const& error)
        {
            Log::Error("{} cannot be shown: {}", file, error.what());
        }
    }
    return nullptr;
}

// How many pixels one unit covers along each axis.
Vec2 AxisScales(Renderer const& renderer)
{
    // The lengths are the same however the space is turned: a scale of 2 along x, turned a
    // quarter, gives (0, 2), still of length 2.
    return {renderer.Transform().ApplyToVector({1, 0}).Length(), renderer.Transform().ApplyToVector({0, 1}).Length()};
}

// Limits the longer side and keeps the proportions: 8192 by 1024 becomes 4096 by 512. A side that
// rounds to zero still gets one pixel.
PixelSize RasterSize(Vec2 pixels)
{
    constexpr float longest = 4096;
    auto const shrunk = pixels * std::min(1.0f, longest / std::max(pixels.X, pixels.Y));
    return {std::max(1, static_cast<int>(std::lround(shrunk.X))), std::max(1, static_cast<int>(std::lround(shrunk.Y)))};
}

// The four edges of three slices along one axis. Borders that do not fit shrink together.
std::array<float, 4> SliceEdges(float start, float length, float firstBorder, float lastBorder)
{
    auto const borders = firstBorder + lastBorder;
    // Borders of 30 and 30 in a length of 40 shrink to 20 each, which leaves a middle of no width.
    auto const fit = borders > length ? length / borders : 1;
    return {start, start + firstBorder * fit, start + length - lastBorder * fit, start + length};
}

}

Sprite::Sprite(std::shared_ptr<Texture> texture)
    : m_texture(std::move(texture))
{
}

Sprite::Sprite(std::shared_ptr<VectorPicture> drawing)
    : m_drawing(std::move(drawing))
{
}

std::shared_ptr<Sprite> Sprite::Load(std::string_view path)
{
    auto& sprites = Singleton<BuiltInSprites>().ByPath;
    auto const found = sprites.find(path);
    if (found != sprites.end() && !(found->second && found->second->IsDestroyed()))
        return found->second;
    std::string const key(path);
    // The right side runs first, so an exception from Read leaves no entry behind.
    return sprites[key] = Read(key);
}

std::string_view Sprite::Name() const
{
    if (m_drawing)
        return m_drawing->Name();
    return m_texture ? m_texture->Name() : std::string_view();
}

Vec2 Sprite::Size() const
{
    if (m_drawing)
        return m_drawing->Size();
    return m_texture ? m_texture->Size().ToVec2() : Vec2();
}

void Sprite::Draw(Renderer& renderer, Rect rect, BoxStyle const& style, Material const* material) const
{
    if (m_texture)
        renderer.DrawPicture(rect, *m_texture, wholeTexture, style, material);
    // Tested before RasterFor, so that no raster is asked for where nothing would show.
    if (!m_drawing || rect.IsEmpty() || !renderer.IsVisible(rect))
        return;

    auto const scales = AxisScales(renderer);
    auto const pixels = rect.Size() * scales;
    auto const raster = m_drawing->RasterFor(renderer, RasterSize(pixels));
    if (!raster.Picture)
        return;

    // A whole number of pixels keeps an icon sharp and of one size wherever it stands.
    Vec2 const half{std::round(pixels.X) / scales.X / 2, std::round(pixels.Y) / scales.Y / 2};
    // A picture that fills its texture keeps the given rectangle. One that takes up a part of it
    // is resized about the centre: 23.6 pixels at scale 2 round to 24, which makes 12 units.
    auto const shown = raster.Uv == wholeTexture ? rect : Rect::FromCorners(rect.Center() - half, rect.Center() + half);
    renderer.DrawPicture(shown, *raster.Picture, raster.Uv, style, material);
}

void Sprite::DrawSliced(Renderer& renderer, Rect rect, Insets borders, Color colour, Material const* material) const
{
    auto const size = Size();
    // An emptied sprite has size zero, which would be a divisor below.
    if (size.X <= 0 || rect.IsEmpty() || !renderer.IsVisible(rect))
        return;
    // Rasterised at the drawing's own size instead of that of the rectangle, because the borders
    // keep their size while the middle stretches.
    auto const raster
        = m_drawing ? m_drawing->RasterFor(renderer, RasterSize(size * AxisScales(renderer))) : VectorPicture::Raster{m_texture.get()};
    if (!raster.Picture)
        return;

    auto const& uv = raster.Uv;
    auto const xs = SliceEdges(rect.X, rect.Width, borders.Left, borders.Right);
    auto const ys = SliceEdges(rect.Y, rect.Height, borders.Bottom, borders.Top);
    // Borders become shares of the picture: 10 of a width of 40 is a quarter of uv.Width.
    auto const us = SliceEdges(uv.X, uv.Width, borders.Left / size.X * uv.Width, borders.Right / size.X * uv.Width);
    auto const vs = SliceEdges(uv.Y, uv.Height, borders.Bottom / size.Y * uv.Height, borders.Top / size.Y * uv.Height);
    std::array<MeshVertex, 36> quads;
    auto vertex = quads.begin();
    // Rows count from the bottom: slice 5 is column 2 of row 1, the right end of the middle row.
    for (size_t slice = 0; slice < 9; ++slice)
    {
        auto const column = slice % 3;
        auto const row = slice / 3;
        // The corners go round the quad, as DrawQuads needs. Uv rectangles count from below but
        // vertices from above, so 0.25 becomes 0.75.
        for (auto const& [x, y] : {std::pair{column, row}, {column + 1, row}, {column + 1, row + 1}, {column, row + 1}})
            *vertex++ = {{xs[x], ys[y]}, {us[x], 1 - vs[y]}, colour};
    }
    renderer.DrawQuads(quads, raster.Picture, material);
}

void Sprite::Destroy()
{
    m_texture = nullptr;
    m_drawing = nullptr;
    // Without this the recorder could keep showing the last picture.
    Scene::InvalidateDrawing();
}

bool ParseAttribute(std::string_view text, std::shared_ptr<Sprite>& sprite)
{
    sprite = text == "none" ? nullptr : Sprite::Load(text);
    // An unknown picture throws instead of returning false, while "none" is a valid way to ask for
    // no sprite.
    if (!sprite && text != "none")
        throw std::runtime_error(fmt::format("there is no picture {}", text));
    return true;
}

}
