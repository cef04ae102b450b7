#pragma once

#include "engine/assets/AssetCatalog.h"
#include "engine/storage/Paths.h"

// A folder of loose content files, sorted into bundles by its Bundles.xml; without that file all of it is one bundle.
// Both functions throw AssetError or FileError.
namespace Trellis::ContentFolder
{

// Reads no asset, so the result has neither sizes nor hashes.
std::vector<CatalogBundle> Scan(Path const& content);

// Makes the target a source for asset delivery, to be read as a folder or served over HTTP. Only what has changed is written.
AssetCatalog Publish(Path const& content, Path const& target);

}
