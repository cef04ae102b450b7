/*
 * Offers an episode's background in two sizes by passing a request, with its key and token
 * unchanged, to one of the two providers it owns; both must therefore understand the same keys.
 */
#pragma once

#include "app/services/images/IAssetProvider.h"
#include "engine/base/Enum.h"

namespace Plumvine::Services
{

TRELLIS_ENUM(BackgroundProviderType, int, Image, Thumbnail);

class EpisodeBackgroundProvider final : public Object
{
public:
    EpisodeBackgroundProvider(Owned<IImageProvider<int>> images, Owned<IImageProvider<int>> thumbnails)
        : m_images(std::move(images))
        , m_thumbnails(std::move(thumbnails))
    {
    }

    Task<std::shared_ptr<Texture>> Fetch(BackgroundProviderType type, int key, CancellationToken token = {})
    {
        /* Whatever is not Image goes to the thumbnails. */
        return (type == BackgroundProviderType::Image ? m_images : m_thumbnails)->Fetch(key, std::move(token));
    }

private:
    Owned<IImageProvider<int>> m_images;
    Owned<IImageProvider<int>> m_thumbnails;
};

using IEpisodeBackgroundProvider = EpisodeBackgroundProvider;

}
