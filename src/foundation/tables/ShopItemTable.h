#pragma once

#include "engine/base/Ascii.h"
#include "foundation/enums/ContentEnums.h"
#include "foundation/tables/TableBase.h"

#include <string>

namespace Plumvine
{

struct ShopItemTableRowData : TableRowData<int>
{
    std::string localKey;
    std::string desc_localKey;
    std::string googlePlayProductId;
    std::string appStoreProductId;
    ItemType itemType = ItemType::None;
    int amount = 0;
    int price = 0;
    PriceUnitType priceUnit = PriceUnitType::None;
    std::string spriteName;

    std::string GetNameLocalKey() const { return "SHOP_ITEM_NAME_" + ToUpper(localKey); }
    std::string GetDescLocalKey() const { return GetNameLocalKey() + "_DESC"; }

    TRELLIS_DESCRIBE_DERIVED(ShopItemTableRowData, TableRowData<int>, localKey, desc_localKey, googlePlayProductId, appStoreProductId,
        itemType, amount, price, priceUnit, spriteName)
};

class ShopItemTable : public TableBase<int, ShopItemTableRowData>
{
public:
    using TableBase::GetRowDataAll;

    Rows GetRowDataAll(ItemType type, std::string_view version = CurrentVersion) const
    {
        return Where([&](auto const& row) { return row.itemType == type; }, version);
    }
};

}
