#pragma once

#include "engine/assets/AssetHandle.h"
#include "foundation/assets/IAssetMgr.h"

#include <unordered_map>

namespace Corvelle::AssetManagement
{

// Shares each loaded asset among all who ask for its id. When the last reference is returned, the asset is released, or parked in the
// first cache group that matches its id.
class ContentAssetMgr final : public IAssetMgr
{
public:
    struct CacheGroup
    {
        std::string Pattern; // Searched for anywhere in the id.
        int Capacity = 0;
        std::string Label;

        bool operator==(CacheGroup const&) const = default;
    };

    explicit ContentAssetMgr(std::vector<CacheGroup> const& cacheGroups = {});
    ~ContentAssetMgr() override;

    Task<> InitializeAsync();

    Task<Result<Unit, std::string>> UpdateCatalogAsync(CancellationToken) override;
    Task<Result<std::vector<FileEntity>, std::string>> GetDownloadRequiredFilesAsync(CancellationToken) override;
    Task<Result<Unit, std::string>> DownloadAsync(std::string id, Callback<float> progress, CancellationToken) override;
    void Unload(std::string const& id) override;

    // Releases what is parked in the groups with this label.
    void Purge(std::string_view label);

    // How many references callers hold on the id.
    int RefCount(std::string const& id) const;
    // The ids on which anybody holds one.
    std::vector<std::string> HeldIds() const;

private:
    struct Asset
    {
        AssetHandle Handle;
        int RefCount = 0;
    };

    struct CacheEntity;

    std::shared_ptr<void> LoadUntyped(std::string const& id, AssetType) override;
    Task<std::shared_ptr<void>> LoadUntypedAsync(std::string id, AssetType, Callback<float> progress, CancellationToken) override;

    AssetHandle TakeReference(std::string const& id, AssetType);
    CacheEntity* FindCacheEntity(std::string const& id);
    AssetHandle GetHandleFromCache(std::string const& id);
    void PutHandleToCacheOrRelease(std::string const& id, AssetHandle);

    std::unordered_map<std::string, Asset> m_assets;
    std::vector<CacheEntity> m_cacheEntities;
};

}
