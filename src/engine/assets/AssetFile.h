#pragma once

#include "engine/base/Bytes.h"
#include "engine/storage/Paths.h"

#include <memory>
#include <string>
#include <string_view>

namespace Trellis
{

class AssetCatalog;
struct CatalogAsset;
struct CatalogBundle;

// An asset as a loader sees it, whether it lies in a downloaded bundle or loose in a content folder. Safe on any thread.
class AssetFile
{
public:
    // Without a content folder the asset is read from its bundle in the download cache. Throws AssetError for an unknown key.
    AssetFile(std::shared_ptr<AssetCatalog const>, std::string const& key, Path contentFolder);

    std::string const& Key() const;

    // Below the content folder, with the extension.
    std::string const& Name() const;

    // The size of a drawing's texture is its own size times this.
    float Scale() const;

    CatalogBundle const& Bundle() const { return *m_bundle; }

    // Throws. A bundle that proves damaged is removed, so that the next load downloads it again.
    Bytes Read() const;

    // Another file of the same folder, such as a page that a skeleton names. Throws AssetError when there is none.
    AssetFile Sibling(std::string_view fileName) const;

private:
    std::shared_ptr<AssetCatalog const> m_catalog;
    CatalogBundle const* m_bundle = nullptr;
    CatalogAsset const* m_asset = nullptr;
    Path m_contentFolder;
};

}
