/*
 * Loads assets by id and counts the references to them. A handle stays in m_assets while its count
 * is above zero; after the last Unload, a successful one is parked in the LRU cache of the first
 * group whose pattern matches the id, and the next load can take it back from there. Catalog and
 * download requests are passed on to AssetDelivery, with standard exceptions turned into Error
 * results except during initialization.
 */
#include "foundation/assets/ContentAssetMgr.h"

#include "core/LRUCache.h"
#include "engine/assets/AssetCatalog.h"
#include "engine/assets/AssetDelivery.h"
#include "engine/base/Guards.h"
#include "engine/text/Pattern.h"
#include "engine/text/Utf16.h"

#include <algorithm>
#include <ranges>

namespace Corvelle::AssetManagement
{

namespace
{

std::shared_ptr<void> UsableResult(AssetHandle const& handle, AssetType type)
{
    auto asset = handle.Result(type.Id);
    return asset && !type.IsDestroyed(asset.get()) ? asset : nullptr;
}

}

struct ContentAssetMgr::CacheEntity
{
    std::string Label;
    Pattern IdPattern;
    LRUCache<std::string, AssetHandle> Parked;
};

ContentAssetMgr::ContentAssetMgr(std::vector<CacheGroup> const& cacheGroups)
{
    for (auto const& group : cacheGroups)
        m_cacheEntities.push_back({group.Label, Pattern(group.Pattern), LRUCache<std::string, AssetHandle>(group.Capacity)});
}

// Defined here because destroying the cache entities needs the complete CacheEntity.
ContentAssetMgr::~ContentAssetMgr() = default;

Task<> ContentAssetMgr::InitializeAsync()
{
    return AssetDelivery::InitializeAsync();
}

Task<Result<Unit, std::string>> ContentAssetMgr::UpdateCatalogAsync(CancellationToken token)
{
    try
    {
        if (co_await AssetDelivery::CheckForUpdateAsync(token))
            co_await AssetDelivery::UpdateCatalogAsync(token);
        co_return Ok();
    }
    catch (std::exception const& error)
    {
        co_return Error(error.what());
    }
}

Task<Result<std::vector<IAssetMgr::FileEntity>, std::string>> ContentAssetMgr::GetDownloadRequiredFilesAsync(CancellationToken token)
{
    try
    {
        std::vector<FileEntity> files;
        auto const keys = co_await AssetDelivery::KeysOfLabelAsync(std::string(AssetCatalog::defaultLabel), token);
        for (auto const& key : keys)
        {
            // Keys with nothing left to download are left out.
            if (auto const size = co_await AssetDelivery::DownloadSizeAsync(key, token); size > 0)
                files.push_back({key, static_cast<int64_t>(size)});
        }
        co_return Ok(std::move(files));
    }
    catch (std::exception const& error)
    {
        co_return Error(error.what());
    }
}

Task<Result<Unit, std::string>> ContentAssetMgr::DownloadAsync(std::string id, Callback<float> progress, CancellationToken token)
{
    try
    {
        co_await AssetDelivery::DownloadAsync(std::move(id), std::move(progress), token);
        co_return Ok();
    }
    catch (std::exception const& error)
    {
        co_return Error(error.what());
    }
}

std::shared_ptr<void> ContentAssetMgr::LoadUntyped(std::string const& id, AssetType type)
{
    if (IsEmptyOrWhiteSpace(id))
        return nullptr;

    auto const handle = TakeReference(id, type);
    handle.WaitForCompletion();
    auto asset = UsableResult(handle, type);
    // TakeReference has counted even a failed load; without this the id would stay held with
    // nobody to return it.
    if (!asset)
        Unload(id);
    return asset;
}

Task<std::shared_ptr<void>> ContentAssetMgr::LoadUntypedAsync(
    std::string id, AssetType type, Callback<float> progress, CancellationToken token)
{
    token.ThrowIfCancelled();
    if (IsEmptyOrWhiteSpace(id))
        co_return nullptr;

    auto const handle = TakeReference(id, type);
    // Covers an exception or a cancellation while waiting as well as an unusable result. Only a
    // usable asset dismisses it, and then the caller owes one Unload.
    auto returnReference = Finally([&] { Unload(id); });
    co_await handle.WaitAsync(progress, token);
    progress(1);
    auto asset = UsableResult(handle, type);
    if (asset)
        returnReference.Dismiss();
    co_return asset;
}

// Adds one reference, to be matched by one Unload. Only the request that creates the entry decides
// the type to load; while the entry stays, later ones share its handle.
AssetHandle ContentAssetMgr::TakeReference(std::string const& id, AssetType type)
{
    auto entry = m_assets.find(id);
    if (entry == m_assets.end())
    {
        auto handle = GetHandleFromCache(id);
        auto const parked = handle.IsValid() ? handle.Result(type.Id) : nullptr;
        // A parked handle whose object was destroyed in the meantime is replaced by a fresh load.
        // One that merely has no result for this type is kept.
        if (!handle.IsValid() || (parked && type.IsDestroyed(parked.get())))
            handle = AssetHandle::Load(id, type.Id);
        entry = m_assets.emplace(id, Asset{std::move(handle)}).first;
    }
    ++entry->second.RefCount;
    return entry->second.Handle;
}

void ContentAssetMgr::Unload(std::string const& id)
{
    auto const entry = m_assets.find(id);
    // From a count of 2, the first call leaves 1 and returns, and the second reaches 0 and goes
    // on. An id that is not held is ignored.
    if (entry == m_assets.end() || --entry->second.RefCount > 0)
        return;
    auto ended = m_assets.extract(entry);
    PutHandleToCacheOrRelease(ended.key(), std::move(ended.mapped().Handle));
}

// Touches parked handles only; assets that are still referenced stay. Groups may share a label,
// and then all of them are cleared.
void ContentAssetMgr::Purge(std::string_view label)
{
    if (IsEmptyOrWhiteSpace(label))
        return;
    for (auto& entity : m_cacheEntities)
    {
        if (entity.Label == label)
            entity.Parked.Clear(false);
    }
}

std::vector<std::string> ContentAssetMgr::HeldIds() const
{
    auto const ids = m_assets | std::views::keys;
    return {ids.begin(), ids.end()};
}

int ContentAssetMgr::RefCount(std::string const& id) const
{
    auto const entry = m_assets.find(id);
    return entry == m_assets.end() ? 0 : entry->second.RefCount;
}

ContentAssetMgr::CacheEntity* ContentAssetMgr::FindCacheEntity(std::string const& id)
{
    // The first match wins, so the order of the groups decides for an id that several patterns
    // fit.
    auto const found = std::ranges::find_if(m_cacheEntities, [&](CacheEntity const& entity) { return entity.IdPattern.IsMatch(id); });
    return found == m_cacheEntities.end() ? nullptr : &*found;
}

AssetHandle ContentAssetMgr::GetHandleFromCache(std::string const& id)
{
    auto* const entity = FindCacheEntity(id);
    auto* const parked = entity ? entity->Parked.TryGetValue(id) : nullptr;
    if (!parked)
        return {};
    auto handle = std::move(*parked);
    // Taken out of the cache, so that the manager keeps a handle either in m_assets or parked, and
    // eviction cannot concern one in use.
    entity->Parked.Remove(id, false);
    return handle;
}

// A handle releases itself when it is dropped, here or by the cache.
void ContentAssetMgr::PutHandleToCacheOrRelease(std::string const& id, AssetHandle handle)
{
    // A handle that failed or is still loading is not parked, so the next request for the id loads
    // afresh.
    if (auto* const entity = handle.Status() == AssetStatus::Succeeded ? FindCacheEntity(id) : nullptr)
        entity->Parked.Put(id, std::move(handle));
}

}
