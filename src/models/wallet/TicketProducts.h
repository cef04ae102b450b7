#pragma once

#include "core/List.h"
#include "models/wallet/TicketTypes.h"

#include <optional>

#include <cstdint>

namespace Plumvine
{

// A pack as the server lists it; the novel's setting gives it a price.
struct TicketItemModel
{
    int64_t Id = 0;
    int TicketCount = 0;

    bool operator==(TicketItemModel const&) const = default;
};

struct TicketItemCatalogModel
{
    int64_t Version = 0;
    List<TicketItemModel> RentalTickets;
    List<TicketItemModel> PossessionTickets;

    bool operator==(TicketItemCatalogModel const&) const = default;
};

struct TicketProductModel
{
    int64_t Id = -1;
    int TicketCount = 0;
    int CoinCount = 0; // The price.
    int DiscountedCoinCount = 0;
    bool IsAvailable = false;

    static TicketProductModel EMPTY() { return {}; }
    bool operator==(TicketProductModel const&) const = default;
};

struct TicketProductCatalogModel
{
    int64_t Version = -1;
    List<TicketProductModel> RentalTicketProducts;
    List<TicketProductModel> PossessionTicketProducts;

    static TicketProductCatalogModel EMPTY() { return {}; }

    List<TicketProductModel> ProductsOf(TicketProductType) const;
    bool HasAvailableRentalTicketProducts() const;
    bool HasAvailablePossessionTicketProducts() const;
    bool HasAvailableTicketProducts() const { return HasAvailableRentalTicketProducts() || HasAvailablePossessionTicketProducts(); }

    bool operator==(TicketProductCatalogModel const&) const = default;
};

class PurchaseTicketModelBuilder;

struct PurchaseTicketModel
{
    struct PackageModel
    {
        TicketProductModel Product;
        int Count = 0;

        bool operator==(PackageModel const&) const = default;
    };

    int64_t NovelId = 0;
    TicketProductType ProductType = TicketProductType::None;
    int64_t CatalogVersion = 0;
    int TotalCoinCount = 0;
    List<PackageModel> Packages;

    static PurchaseTicketModelBuilder Builder(int64_t novelId, TicketProductType, int64_t catalogVersion);
    bool operator==(PurchaseTicketModel const&) const = default;
};

// What is owned after a purchase. The server may leave out either.
template<class TTickets>
struct PurchaseReceipt
{
    std::optional<int64_t> CoinCount;
    std::optional<TTickets> Tickets;
};

class PurchaseTicketModelBuilder
{
public:
    PurchaseTicketModelBuilder& AddPackage(TicketProductModel const&, int count);
    PurchaseTicketModel Build() const { return m_purchase; }

private:
    friend struct PurchaseTicketModel;

    PurchaseTicketModel m_purchase;
};

}
