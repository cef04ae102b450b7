#pragma once

#include "app/services/images/IAssetProvider.h"
#include "models/novels/CoverSource.h"

namespace Plumvine::Screens::NovelCoverSetter
{

// What the signed-in user may see of the cover: an adult one is replaced unless their identity is verified.
CoverSource Permitted(CoverSource);

// The picture of the permitted cover. Null when there is none, when the load fails, and when it is cancelled.
Task<std::shared_ptr<Texture>> SetCoverAsync(Ref<Services::IImageProvider<int>> templateImageProvider,
    Ref<Services::IImageProvider<std::string>> webImageProvider, CoverSource, CancellationToken);

}
