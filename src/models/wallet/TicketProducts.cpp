#include "models/wallet/TicketProducts.h"

#include <algorithm>

namespace Plumvine
{

bool TicketProductCatalogModel::HasAvailableRentalTicketProducts() const
{
    return std::ranges::any_of(RentalTicketProducts, &TicketProductModel::IsAvailable);
}

bool TicketProductCatalogModel::HasAvailablePossessionTicketProducts() const
{
    return std::ranges::any_of(PossessionTicketProducts, &TicketProductModel::IsAvailable);
}

PurchaseTicketModelBuilder PurchaseTicketModel::Builder(int64_t novelId, TicketProductType productType, int64_t catalogVersion)
{
    PurchaseTicketModelBuilder builder;
    builder.m_purchase = {.NovelId = novelId, .ProductType = productType, .CatalogVersion = catalogVersion};
    return builder;
}

PurchaseTicketModelBuilder& PurchaseTicketModelBuilder::AddPackage(TicketProductModel const& product, int count)
{
    m_purchase.Packages = m_purchase.Packages.With([&](auto& packages) { packages.push_back({product, count}); });
    m_purchase.TotalCoinCount += product.CoinCount * count;
    return *this;
}

}
