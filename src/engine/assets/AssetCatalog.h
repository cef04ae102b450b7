#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Describe.h"
#include "engine/storage/Paths.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Trellis
{

// Hashes are SHA-256 in hexadecimal digits.
std::string ContentHash(ByteSpan);

struct CatalogAsset
{
    std::string Key;
    std::string File; // Below the content folder. Several keys may share one.
    float Scale = 1;
    uint64_t Offset = 0;
    uint64_t Size = 0;
    std::string Hash;

    TRELLIS_DESCRIBE(CatalogAsset, Key, File, Scale, Offset, Size, Hash)
};

// The files of its assets, one after the other.
struct CatalogBundle
{
    std::string Name;
    std::vector<std::string> Labels;
    uint64_t Size = 0;
    std::string Hash;
    std::vector<CatalogAsset> Assets;

    std::string Key() const;

    // It changes with the content, so no cache on the way can hand out an old bundle.
    std::string FileName() const;

    TRELLIS_DESCRIBE(CatalogBundle, Name, Labels, Size, Hash, Assets)
};

// What there is to download, and where each key lies. It never changes, so workers may read it.
class AssetCatalog
{
public:
    static constexpr std::string_view fileName = "catalog.json";
    static constexpr std::string_view defaultLabel = "default";

    struct Location
    {
        CatalogBundle const* Bundle = nullptr;
        CatalogAsset const* Asset = nullptr; // Null for the key of a bundle.
    };

    // Throws AssetError for a key that occurs twice, a name that could lead out of a folder, and the like.
    explicit AssetCatalog(std::vector<CatalogBundle> = {});
    AssetCatalog(AssetCatalog&&) = default;

    // Errors name the origin.
    static AssetCatalog Parse(std::string_view text, std::string_view origin);
    std::string ToText() const;

    // Differs whenever the content does.
    std::string const& Version() const { return m_version; }
    std::vector<CatalogBundle> const& Bundles() const { return m_bundles; }

    // Throws AssetError for an unknown key.
    Location Locate(std::string const& key) const;

    // Removes the bundles of other versions that lie directly in the folder.
    void RemoveOtherBundles(Path const& folder) const;

private:
    std::vector<CatalogBundle> m_bundles;
    std::unordered_map<std::string, Location> m_locations;
    std::string m_version;
};

}
