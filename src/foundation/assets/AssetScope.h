#pragma once

#include "foundation/assets/AssetReference.h"

namespace Corvelle::AssetManagement
{

// Holds an asset for the length of a block:
//     AssetScope<TextAsset> scope(assetMgr, id);
//     auto const text = co_await scope.Task;
template<class T>
class AssetScope
{
    struct Holder : Object
    {
        AssetReference Reference;
    };

    Owned<Holder> m_holder = Make<Holder>();

public:
    AssetScope(Ref<IAssetMgr> assetMgr, std::string id, CancellationToken token = {})
        : Task(LoadAsync(std::move(assetMgr), std::move(id), m_holder, std::move(token)))
    {
    }

    // The end of the scope does the same.
    void Dispose() { m_holder.Reset(); }

    Trellis::Task<std::shared_ptr<T>> Task;

private:
    static Trellis::Task<std::shared_ptr<T>> LoadAsync(Ref<IAssetMgr> assetMgr, std::string id, Ref<Holder> holder, CancellationToken token)
    {
        auto asset = co_await assetMgr->LoadAssetAsync<T>(id, token);
        // An asset that arrives after the end of the scope is returned at once.
        auto reference = asset ? AssetReference(assetMgr, id) : AssetReference();
        if (holder)
            holder->Reference = std::move(reference);
        co_return asset;
    }
};

}
