#pragma once

#include "core/List.h"
#include "foundation/enums/ContentEnums.h"

#include <optional>
#include <string>

namespace Plumvine
{

// A pass on sale. Its picture and texts stand in the shop item table; they are missing for an item that the table lacks.
struct ShopProductModel
{
    int Version = 0; // Of the catalogue.
    int ItemId = 0;
    Plumvine::ItemType ItemType = ItemType::None;
    int Count = 0;
    int Price = 0; // In coins.

    std::optional<std::string> GetSpriteName() const;
    std::optional<std::string> GetNameLocalKey() const;
    std::optional<std::string> GetDescLocalKey() const;

    bool operator==(ShopProductModel const&) const = default;
};

struct ShopProductCatalog
{
    int Version = 0;
    List<ShopProductModel> Products;

    bool operator==(ShopProductCatalog const&) const = default;
};

}
