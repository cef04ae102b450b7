/*
 * Finds the asset path for a key in a table row and leaves loading, caching and unloading to the
 * base class. The aliases at the end choose the table, the path within its row and the asset type.
 * A key without a row gives an empty path, for which the fetch returns null and loads nothing.
 */
#pragma once

#include "app/services/images/AssetResourceProvider.h"
#include "engine/drawing/Material.h"
#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "foundation/tables/CoverImageTable.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "foundation/tables/IllustrationTable.h"

#include <functional>

namespace Plumvine::Services
{

// The assets that a table names: pathOf is a member of its rows, or a function of a row.
template<class Table, auto pathOf, class T = Texture>
class TableAssetProvider final : public AssetResourceProvider<typename Table::KeyView, T>
{
public:
    TableAssetProvider(Table const& table, Ref<AssetManagement::IAssetMgr> assetMgr, int cacheCapacity)
        : AssetResourceProvider<typename Table::KeyView, T>(std::move(assetMgr), cacheCapacity)
        , m_table(table)
    {
    }

private:
    // Fetch calls this before any loading starts, so a key that is merely a view need not outlive
    // that call.
    std::string GetAssetPath(typename Table::KeyView const& key) const override
    {
        auto const row = m_table.Get(key);
        return row ? std::invoke(pathOf, *row) : std::string();
    }

    // Not owned: the table must outlive the provider.
    Table const& m_table;
};

// Without the check a blank path would become "_Thumbnail", which is no longer blank and would be
// loaded. A path "a/b" gives "a/b_Thumbnail".
template<class Row>
std::string ThumbnailPathOf(Row const& row)
{
    return IsEmptyOrWhiteSpace(row.path) ? "" : row.path + "_Thumbnail";
}

using TemplateCoverImageProvider = TableAssetProvider<CoverImageTable, &CoverImageTableRowData::path>;
using TemplateIllustrationImageProvider = TableAssetProvider<IllustrationTable, &IllustrationTableRowData::path>;
using TemplateIllustrationThumbnailImageProvider = TableAssetProvider<IllustrationTable, &ThumbnailPathOf<IllustrationTableRowData>>;
using TextPrinterImageProvider = TableAssetProvider<EpisodeTextPrinterTable, &EpisodeTextPrinterTableRowData::thumbnailPath>;
using TitleImageProvider = TableAssetProvider<EpisodeTitleTable, &EpisodeTitleTableRowData::thumbnailPath>;
using BackgroundImageProvider = TableAssetProvider<BackgroundTable, &BackgroundTableRowData::path>;
using BackgroundThumbnailProvider = TableAssetProvider<BackgroundTable, &BackgroundTableRowData::ThumbnailPath>;
using BackgroundEffectProvider = TableAssetProvider<BGEffectTable, &BGEffectTableRowData::path, Material>;

}
