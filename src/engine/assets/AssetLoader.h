#pragma once

#include "engine/assets/AssetError.h"
#include "engine/assets/AssetFile.h"

#include <functional>
#include <memory>
#include <typeindex>

// Says, in the .cpp of a type, how it is loaded as an asset:
//     AssetMaker<Texture> LoadTexture(AssetFile const& file)
//     {
//         return [bitmap = ReadBitmap(file)]() mutable { return Texture::Create(std::move(bitmap)); };
//     }
//     TRELLIS_ASSET_LOADER(Texture, LoadTexture);
// The function does the slow part on a worker, and throws for a broken file. The maker is then called once, on the main thread.
#define TRELLIS_ASSET_LOADER(Type, function)                                                                                               \
    [[maybe_unused]] static bool const function##IsRegistered = ::Trellis::AssetLoaders::Add<Type>(function)

namespace Trellis
{

template<class T>
using AssetMaker = std::function<std::shared_ptr<T>()>;

// T may be incomplete.
template<class T>
std::type_index AssetTypeOf()
{
    return typeid(T*);
}

namespace AssetLoaders
{

using Loader = std::function<AssetMaker<void>(AssetFile const&)>;

bool Add(std::type_index, Loader);

// Throws AssetError for a type that has none.
Loader const& For(std::type_index);

template<class T>
bool Add(AssetMaker<T> (*function)(AssetFile const&))
{
    return Add(AssetTypeOf<T>(), function);
}

}

}
