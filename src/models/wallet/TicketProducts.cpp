#include "models/wallet/TicketProducts.h"

#include <algorithm>
#include <climits>

namespace Plumvine
{

List<TicketProductModel> TicketProductCatalogModel::ProductsOf(TicketProductType type) const
{
    if (type == TicketProductType::None)
        return {};
    return type == TicketProductType::Rental ? RentalTicketProducts : PossessionTicketProducts;
}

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
    // A sum that wrapped round would look affordable.
    auto const total = m_purchase.TotalCoinCount + int64_t{product.CoinCount} * count;
    m_purchase.TotalCoinCount = static_cast<int>(std::clamp<int64_t>(total, INT_MIN, INT_MAX));
    return *this;
}

}
