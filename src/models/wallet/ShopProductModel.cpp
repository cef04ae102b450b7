#include "models/wallet/ShopProductModel.h"

#include "core/App.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/ShopItemTable.h"

#include <functional>

namespace Plumvine
{

namespace
{

std::optional<std::string> ReadRow(int itemId, auto column)
{
    auto const tables = App::Get<AppTableMgr>();
    auto const row = tables ? tables->ShopItemTable().Get(itemId) : nullptr;
    return row ? std::optional(std::invoke(column, *row)) : std::nullopt;
}

}

std::optional<std::string> ShopProductModel::GetSpriteName() const
{
    return ReadRow(ItemId, &ShopItemTableRowData::spriteName);
}

std::optional<std::string> ShopProductModel::GetNameLocalKey() const
{
    return ReadRow(ItemId, &ShopItemTableRowData::GetNameLocalKey);
}

std::optional<std::string> ShopProductModel::GetDescLocalKey() const
{
    return ReadRow(ItemId, &ShopItemTableRowData::GetDescLocalKey);
}

}
