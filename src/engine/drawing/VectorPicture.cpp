/*
 * Turns an SVG text into textures at the sizes asked for. RasterFor sends small, short drawings to
 * the shared icon atlas and looks for the others among a few kept rasters. If none serves, a
 * snapshot gets a new one at once, while any other renderer starts a worker and makes do with the
 * front raster, if there is one. The finished raster goes to the front, and the scene is
 * invalidated.
 */
#include "engine/drawing/VectorPicture.h"

#include "engine/base/Guards.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/IconAtlas.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Worker.h"

#include <algorithm>

namespace Trellis
{

namespace
{

constexpr size_t longestIconText = 4096;
constexpr size_t keptRasterCount = 4;

// A raster a little larger than needed looks as good, and spares a picture that grows or shrinks a new one in every frame.
bool Serves(Texture const& raster, PixelSize size)
{
    // For a need of 80, sides from 80 to 90 serve. Below 8 the division gives 0, so the size must
    // match exactly.
    auto const serves = [](int have, int need) { return have >= need && have <= need + need / 8; };
    return serves(raster.Width(), size.Width) && serves(raster.Height(), size.Height);
}

Bitmap Rasterise(std::string const& svg, PixelSize size)
{
    auto bitmap = Bitmap::FromSvg(svg, size);
    // A failed drawing still gives a bitmap of the size asked for, which is kept like any other
    // and so not tried again on every call.
    return bitmap ? std::move(*bitmap) : Bitmap(size);
}

}

VectorPicture::VectorPicture(std::string name, std::string svg)
    : m_name(std::move(name))
    , m_svg(std::make_shared<std::string const>(std::move(svg)))
    , m_size(Bitmap::MeasureSvg(*m_svg).value_or(Vec2{}))
{
    // A text that cannot be measured has the size zero and ends here too.
    if (m_size.X <= 0 || m_size.Y <= 0)
        throw std::runtime_error("it is no SVG drawing with a width and a height");
}

VectorPicture::Raster VectorPicture::RasterFor(Renderer const& renderer, PixelSize size)
{
    if (std::max(size.Width, size.Height) <= IconAtlas::largestSide && m_svg->size() <= longestIconText)
        return IconFor(size);

    auto const found = std::ranges::find_if(m_rasters, [&](auto const& raster) { return Serves(*raster, size); });
    // Moves the raster found to the front without disturbing the order of the rest, so the last
    // one is always the one unused for longest, which Keep drops.
    if (found != m_rasters.end())
        std::rotate(m_rasters.begin(), found, found + 1);
    else if (renderer.IsSnapshot())
        Keep(Rasterise(*m_svg, size));
    else if (!m_isRasterising)
        Run(RasteriseAsync(size));
    return {m_rasters.empty() ? nullptr : m_rasters.front().get()};
}

VectorPicture::Raster VectorPicture::IconFor(PixelSize size) const
{
    auto& atlas = Singleton<IconAtlas>();
    auto const* const found = atlas.Find(InstanceId(), size);
    auto const uv = found ? *found : atlas.Add(InstanceId(), Rasterise(*m_svg, size));
    return {&atlas.Page(), uv};
}

Task<> VectorPicture::RasteriseAsync(PixelSize size)
{
    // The flag is held across the wait, so that RasterFor starts no second worker meanwhile.
    auto const busy = Hold(m_isRasterising);
    // The worker shares ownership of the text and does not touch this object's fields.
    Keep(co_await RunOnWorker([svg = m_svg, size] { return Rasterise(*svg, size); }));
    Scene::InvalidateDrawing();
}

void VectorPicture::Keep(Bitmap bitmap)
{
    if (m_rasters.size() == keptRasterCount)
        m_rasters.pop_back();
    m_rasters.insert(m_rasters.begin(), Texture::Create(std::move(bitmap)));
}

}
