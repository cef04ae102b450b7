#pragma once

#include "engine/assets/AssetCatalog.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

// Fetches from published content in a folder or at an address. Private to asset delivery; a failure names the file.
namespace Trellis::AssetSource
{

Task<std::shared_ptr<AssetCatalog const>> FetchCatalogAsync(std::string source, CancellationToken);

// These put the bundle into the download cache, once it has proved to be the one that the catalog names.
Task<> DownloadAsync(std::string source, CatalogBundle, Callback<int64_t, int64_t> onProgress, CancellationToken);
void DownloadBlocking(std::string const& source, CatalogBundle const&);

}
