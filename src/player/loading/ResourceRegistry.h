#pragma once

#include <string>
#include <variant>
#include <vector>

namespace Plumvine::Episode
{

enum class ResourceProviderType
{
    Packaged, // A path is the key of an asset of the app.
    S3Image, // A path is the address of an uploaded picture.
};

struct SingleResourceRegistry
{
    ResourceProviderType ResourceProvider = ResourceProviderType::Packaged;
    std::string Path;
};

struct MultipleResourceRegistry
{
    ResourceProviderType ResourceProvider = ResourceProviderType::Packaged;
    std::vector<std::string> Paths;
};

// Where the assets of a stage object come from; nothing for one that needs none.
using IResourceRegistry = std::variant<std::monostate, SingleResourceRegistry, MultipleResourceRegistry>;

}
