#pragma once

#include "core/Namespaces.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

#include <memory>

namespace Plumvine::Services
{

template<class TKey, class T>
class IAssetProvider : public Object
{
public:
    // Never fails, and a cancellation is no error: both give null, or the provider's default. A cached asset comes inside the call. The
    // provider keeps the asset and destroys it when its cache is full; views then draw nothing.
    virtual Task<std::shared_ptr<T>> Fetch(TKey, CancellationToken = {}) = 0;
};

template<class TKey>
using IImageProvider = IAssetProvider<TKey, Texture>;

namespace IImageProviderExtensions
{

// Null when there is no provider.
template<class TKey, class T>
Task<std::shared_ptr<T>> Fetch(Ref<IAssetProvider<TKey, T>> const& provider, std::type_identity_t<TKey> key)
{
    return provider ? provider->Fetch(std::move(key)) : Task<std::shared_ptr<T>>::Completed();
}

}

}
