#pragma once

#include "engine/json/JsonRules.h"
#include "foundation/enums/ContentEnums.h"

#include <optional>
#include <string>
#include <vector>

namespace Plumvine
{

// The times are Unix milliseconds.
struct ItemPacket
{
    int64_t ItemId = 0;
    std::string Name;
    Plumvine::ItemType ItemType = Plumvine::ItemType::None;
    int Count = 0;
    double Price = 0;
    PriceUnitType PriceUnit = PriceUnitType::None;
    std::optional<int64_t> SellStartAt;
    std::optional<int64_t> SellEndAt;
    std::optional<int64_t> SaleStartAt;
    std::optional<int64_t> SaleEndAt;
    std::optional<double> SalePer;
    std::optional<int64_t> BuyLimitCount;

    bool operator==(ItemPacket const&) const = default;
    TRELLIS_DESCRIBE(
        ItemPacket, ItemId, Name, ItemType, Count, Price, PriceUnit, SellStartAt, SellEndAt, SaleStartAt, SaleEndAt, SalePer, BuyLimitCount)
    TRELLIS_JSON(SkipNull())
};

struct ItemCatalogPacket
{
    int CatalogVersion = 0;
    std::vector<ItemPacket> Products;

    bool operator==(ItemCatalogPacket const&) const = default;
    TRELLIS_DESCRIBE(ItemCatalogPacket, CatalogVersion, Products)
};

struct CoinItemPacket
{
    int64_t UserCoin = 0;

    bool operator==(CoinItemPacket const&) const = default;
    TRELLIS_DESCRIBE(CoinItemPacket, UserCoin)
};

}
