#pragma once

#include "core/List.h"

#include <cstdint>

namespace Plumvine
{

struct SharedTicketProductModel
{
    int64_t Id = -1;
    int TicketCount = 0;
    int CoinCount = 0; // The price.
    int DiscountedCoinCount = 0;

    static SharedTicketProductModel EMPTY() { return {}; }
    bool operator==(SharedTicketProductModel const&) const = default;
};

struct SharedTicketProductCatalogModel
{
    int64_t Version = -1;
    List<SharedTicketProductModel> Products;

    static SharedTicketProductCatalogModel EMPTY() { return {}; }
    bool operator==(SharedTicketProductCatalogModel const&) const = default;
};

struct PurchaseSharedTicketProductModel
{
    int64_t CatalogVersion = 0;
    SharedTicketProductModel Product;

    bool operator==(PurchaseSharedTicketProductModel const&) const = default;
};

}
