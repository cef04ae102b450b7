#pragma once

#include "engine/drawing/Shapes.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

#include <string>
#include <vector>

namespace Trellis
{

class Bitmap;
class Renderer;
class Texture;

// An SVG drawing with its rasters at the sizes at which it is shown. An icon is rasterised at once. A picture would cost a frame or more,
// so a worker does it while the raster used last stands in.
class VectorPicture : public Object
{
public:
    struct Raster
    {
        Texture* Picture = nullptr; // Null while there is none yet.
        Rect Uv = wholeTexture;
    };

    // Throws std::runtime_error when the text is no drawing.
    VectorPicture(std::string name, std::string svg);

    std::string const& Name() const { return m_name; }
    Vec2 Size() const { return m_size; }

    // To be drawn at once, before anything else is rasterised.
    Raster RasterFor(Renderer const&, PixelSize);

private:
    Raster IconFor(PixelSize) const;
    Task<> RasteriseAsync(PixelSize);
    void Keep(Bitmap);

    std::string m_name;
    std::shared_ptr<std::string const> m_svg;
    Vec2 m_size;
    std::vector<std::shared_ptr<Texture>> m_rasters; // The one used last comes first.
    bool m_isRasterising = false;
};

}
