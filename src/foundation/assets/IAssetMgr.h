#pragma once

#include "core/Result.h"
#include "engine/assets/AssetLoader.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

#include <memory>
#include <string>
#include <vector>

namespace Corvelle::AssetManagement
{

// What a manager needs to know of the type that is asked for.
struct AssetType
{
    std::type_index Id;
    bool (*IsDestroyed)(void const* asset);

    template<class T>
    static AssetType Of()
    {
        static_assert(sizeof(T) > 0, "Include the header of the asset's type.");
        return {AssetTypeOf<T>(), []([[maybe_unused]] void const* asset)
            {
                if constexpr (requires(T const& typed) { typed.IsDestroyed(); })
                    return static_cast<T const*>(asset)->IsDestroyed();
                else
                    return false;
            }};
    }
};

// Every load that gives an asset has taken one reference on its id, which the caller returns with one Unload. A load that gives null,
// because the id is blank or unknown or the asset is broken or of another type, holds none; nor does a cancelled one.
class IAssetMgr : public Object
{
public:
    // A part of the content that is not on the device yet.
    struct FileEntity
    {
        std::string Id;
        int64_t Bytes = 0;

        bool operator==(FileEntity const&) const = default;
    };

    virtual Task<Result<Unit, std::string>> UpdateCatalogAsync(CancellationToken) = 0;
    virtual Task<Result<std::vector<FileEntity>, std::string>> GetDownloadRequiredFilesAsync(CancellationToken) = 0;

    // Progress goes from 0 to 1, here and in loads.
    virtual Task<Result<Unit, std::string>> DownloadAsync(std::string id, Callback<float> progress, CancellationToken) = 0;

    template<class T>
    std::shared_ptr<T> LoadAsset(std::string const& id)
    {
        return std::static_pointer_cast<T>(LoadUntyped(id, AssetType::Of<T>()));
    }

    template<class T>
    Task<std::shared_ptr<T>> LoadAssetAsync(std::string id, Callback<float> progress, CancellationToken token)
    {
        co_return std::static_pointer_cast<T>(co_await LoadUntypedAsync(std::move(id), AssetType::Of<T>(), std::move(progress), token));
    }

    template<class T>
    Task<std::shared_ptr<T>> LoadAssetAsync(std::string id, CancellationToken token = {})
    {
        return LoadAssetAsync<T>(std::move(id), {}, std::move(token));
    }

    // For a caller that holds the type as a value.
    virtual Task<std::shared_ptr<void>> LoadUntypedAsync(std::string id, AssetType, Callback<float> progress, CancellationToken) = 0;

    virtual void Unload(std::string const& id) = 0;

protected:
    virtual std::shared_ptr<void> LoadUntyped(std::string const& id, AssetType) = 0;
};

}
