#pragma once

#include "engine/base/Geometry.h"
#include "ui/UIParameter.h"

#include <memory>

namespace Trellis
{
class Texture;
}

namespace Plumvine::Workshop
{

// In pixels of the picture. The position is that of the lower left corner, counted from the picture's.
struct CropRegion
{
    Vec2 Size;
    Vec2 Position;

    bool operator==(CropRegion const&) const = default;
};

// The screen answers with a CropRegion when the user confirms.
struct ImageCropScreenParameter
{
    Vec2 Size; // Only its shape counts.
    std::shared_ptr<Texture> Image;
};

UI_VIEW(ImageCropScreen, ImageCropScreenParameter, "Screens/WorkShop/ImageCropScreen");

}
