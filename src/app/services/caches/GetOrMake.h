#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"

#include <map>
#include <type_traits>

namespace Plumvine::Services
{

// The object under a key; it is made at its first use.
template<class TKey, class T, class... TArguments>
T& GetOrMake(std::map<TKey, Owned<T>>& objects, std::type_identity_t<TKey> const& key, TArguments const&... arguments)
{
    auto& object = objects[key];
    if (!object)
        object = Make<T>(arguments...);
    return *object;
}

}
