/*
 * Keeps one table for the whole process from a type to its loader, filled by Add and searched by
 * For.
 */
#include "engine/assets/AssetLoader.h"

#include <map>

namespace Trellis::AssetLoaders
{

namespace
{

std::map<std::type_index, Loader>& All()
{
    // Built on first use, because loaders register from the static initialisers of other files,
    // which run in no fixed order.
    static std::map<std::type_index, Loader> loaders;
    return loaders;
}

}

bool Add(std::type_index type, Loader loader)
{
    return All().emplace(type, std::move(loader)).second;
}

Loader const& For(std::type_index type)
{
    auto const found = All().find(type);
    if (found == All().end())
        throw AssetError(std::string("no loader is registered for the type ") + type.name());
    return found->second;
}

}
