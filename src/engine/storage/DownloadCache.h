#pragma once

#include "engine/storage/Paths.h"
#include "engine/tasks/Task.h"

#include <chrono>
#include <cstdint>

// The one flat folder in which HTTP responses and content bundles are kept. Whatever is missing from it is fetched again.
namespace Trellis::DownloadCache
{

constexpr std::string_view responseExtension = ".response";
constexpr std::string_view bundleExtension = ".bundle";

// "HTTPCache" in Paths::Cache.
Path Folder();

uint64_t SpaceOccupied();

// Without a limit until one is set. It takes effect in MaintainAsync.
uint64_t MaximumSize();
void SetMaximumSize(uint64_t bytes);

// Removes the responses that were not used for so long. Then, while the cache is too large, the files used longest ago go: bundles last.
Task<> MaintainAsync(std::chrono::seconds maximumAge, CancellationToken = {});

void Clear();

// Notes the use of a file of the cache. Safe on any thread.
void MarkUsed(Path const&);

}
