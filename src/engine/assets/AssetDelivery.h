#pragma once

#include "engine/assets/AssetFile.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

#include <string>
#include <vector>

// Brings published content onto the device, bundle by bundle; AssetHandle loads from it. Until a source is set, the project's content
// folder is read in place and there is nothing to download, which is all that most tests and tools need.
// The tasks answer in a later frame, and fail with AssetError or FileError.
namespace Trellis::AssetDelivery
{

// A folder or an http(s) address that holds what ContentFolder::Publish wrote. Like the next call, it holds until Shutdown.
void SetSource(std::string folderOrAddress);
void UseInPlace(Path contentFolder);

// Takes up the catalog of the last run. The first run has an empty one.
Task<> InitializeAsync(CancellationToken = {});

// The version at the source, when it is not the one in use.
Task<std::optional<std::string>> CheckForUpdateAsync(CancellationToken = {});

// Goes over to the catalog that the last check found, and removes the bundles that it no longer lists.
Task<> UpdateCatalogAsync(CancellationToken = {});

// The keys of the bundles that carry the label.
Task<std::vector<std::string>> KeysOfLabelAsync(std::string label, CancellationToken = {});

// For the key of a bundle, or of an asset in it. The size is 0 when the bundle is on the device. Progress goes from 0 to 1.
Task<uint64_t> DownloadSizeAsync(std::string key, CancellationToken = {});
Task<> DownloadAsync(std::string key, Callback<float> progress = {}, CancellationToken = {});

// These download the asset's bundle first when it is missing; otherwise they answer at once.
Task<AssetFile> OpenAsync(std::string key, Callback<float> progress = {}, CancellationToken = {});
AssetFile OpenBlocking(std::string const& key);

}
