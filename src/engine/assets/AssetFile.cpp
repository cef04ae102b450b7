/*
 * Ties an asset's key to its bytes: the constructor looks the key up in the catalog, and Read
 * takes the loose file or the asset's range of the bundle. The bundle and asset pointers point
 * into the catalog, which the file therefore shares ownership of.
 */
#include "engine/assets/AssetFile.h"

#include "engine/assets/AssetCatalog.h"
#include "engine/assets/AssetError.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Files.h"

#include <fmt/format.h>

#include <algorithm>

namespace Trellis
{

AssetFile::AssetFile(std::shared_ptr<AssetCatalog const> catalog, std::string const& key, Path contentFolder)
    : m_catalog(std::move(catalog))
    , m_contentFolder(std::move(contentFolder))
{
    auto const location = m_catalog->Locate(key);
    if (!location.Asset)
        throw AssetError(fmt::format("\"{}\" is a bundle, not an asset", key));
    m_bundle = location.Bundle;
    m_asset = location.Asset;
}

std::string const& AssetFile::Key() const
{
    return m_asset->Key;
}

std::string const& AssetFile::Name() const
{
    return m_asset->File;
}

float AssetFile::Scale() const
{
    return m_asset->Scale;
}

Bytes AssetFile::Read() const
{
    if (!m_contentFolder.empty())
        return Files::Read(m_contentFolder / Name());

    auto const bundleFile = DownloadCache::Folder() / m_bundle->FileName();
    auto bytes = Files::ReadRange(bundleFile, m_asset->Offset, m_asset->Size);
    // Only this asset's range is hashed, so damage elsewhere in the bundle shows up when that part
    // is read.
    if (ContentHash(bytes) != m_asset->Hash)
    {
        Files::Remove(bundleFile);
        throw AssetError(fmt::format("{} is damaged in {}", Name(), bundleFile.string()));
    }
    return bytes;
}

AssetFile AssetFile::Sibling(std::string_view fileName) const
{
    // From "hero/body.json", the name "page.png" leads to "hero/page.png". Only the same bundle is
    // searched, so the sibling needs no further download.
    auto const name = Path(Name()).replace_filename(fileName).string();
    auto const found = std::ranges::find(m_bundle->Assets, name, &CatalogAsset::File);
    if (found == m_bundle->Assets.end())
        throw AssetError(fmt::format("there is no file {}", name));
    return {m_catalog, found->Key, m_contentFolder};
}

}
