#pragma once

#include "app/services/images/IAssetProvider.h"
#include "core/LRUCache.h"
#include "engine/tasks/TaskSource.h"
#include "foundation/settings/ServerConfiguration.h"

#include <string>
#include <unordered_map>

namespace Plumvine::Services
{

struct PictureBudget
{
    int MaxSide = 2048; // A larger picture is scaled down.
    int64_t CacheBytes = int64_t{64} << 20;
};

constexpr PictureBudget budgetOfCovers{.MaxSide = 1024, .CacheBytes = int64_t{128} << 20};

// Pictures by their address in the object storage. A cached picture is checked again in the background and, when it has changed, repainted
// for all who show it.
class S3ImageProvider final : public IImageProvider<std::string>
{
public:
    S3ImageProvider(IServerConfiguration const&, int cacheCapacity, std::shared_ptr<Texture> defaultTexture = nullptr, PictureBudget = {});

    Task<std::shared_ptr<Texture>> Fetch(std::string address, CancellationToken = {}) override;

private:
    using Request = TaskSource<std::shared_ptr<Texture>>;

    std::shared_ptr<Texture> Cached(std::string const& address);
    Request RequestOf(std::string const& address);
    Task<> Complete(Request, std::string address);
    Task<std::shared_ptr<Texture>> FetchInternal(std::string address);
    Task<std::shared_ptr<Texture>> LoadImage(std::string address, Bytes);
    void KeepWithinBudget();
    Task<> TakeTurn(int64_t* frameOfLastTurn);

    Settings::IAwsS3Configuration m_storageConfiguration;
    std::shared_ptr<Texture> m_defaultTexture;
    PictureBudget m_budget;
    LRUCache<std::string, std::shared_ptr<Texture>> m_caches;
    std::unordered_map<std::string, Request> m_pendingRequests;
    int64_t m_frameOfLastDownload = -1;
    int64_t m_frameOfLastCheck = -1; // Checks of cached pictures have their own turns, so that they hold no missing picture up.
    int64_t m_frameOfLastImage = -1;
};

}
