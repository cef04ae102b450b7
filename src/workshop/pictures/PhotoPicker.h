#pragma once

#include "app/services/images/IAssetProvider.h"
#include "engine/storage/Paths.h"
#include "workshop/pictures/ImageCropScreenParameter.h"

#include <optional>

namespace Plumvine::Workshop
{

struct CroppedPhoto
{
    Path File;
    CropRegion Region;
    std::shared_ptr<Texture> Picture; // The region, no larger than was asked for. The photo itself is not kept.
};

namespace PhotoPicker
{

// Lets the author choose a photo and a part of it that has the shape of the size. Reading and cutting happen on a worker. Nothing when
// the author backs out, or has been told that the file is no picture. The caller's scene is on view again when it ends.
Task<std::optional<CroppedPhoto>> PickAsync(Ref<UIService>, Ref<Services::IImageProvider<std::string>> files, PixelSize, CancellationToken);

}

}
