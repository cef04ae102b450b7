#pragma once

#include "core/List.h"

#include <cstdint>
#include <string>

namespace Plumvine
{

struct CoinProductModel
{
    int64_t Id = 0;
    std::string Name;
    int CoinCount = 0; // The coins that it gives.
    double Price = 0;
    std::string PriceString;

    static CoinProductModel EMPTY() { return {}; }
    bool operator==(CoinProductModel const&) const = default;
};

struct CoinProductsModel
{
    int64_t CoinCount = 0; // The reader's balance.
    List<CoinProductModel> Items;

    static CoinProductsModel EMPTY() { return {}; }
    bool operator==(CoinProductsModel const&) const = default;
};

}
