#pragma once

#include "app/services/images/IAssetProvider.h"
#include "workshop/novels/covers/SelectableCover.h"

namespace Plumvine::Workshop
{

// Where the pictures of covers come from.
struct CoverPictures
{
    Ref<Services::IImageProvider<int>> Templates;
    Ref<Services::IImageProvider<std::string>> Uploads;

    // With the templates at their full size.
    static CoverPictures OfApp();

    // Null for the empty cover, and when the picture cannot be had.
    Task<std::shared_ptr<Texture>> FetchTexture(SelectableCover const&, CancellationToken) const;
};

}
