/*
 * Posts the purchase of ticket packages for one novel and reports success or failure without a
 * model.
 */
#include "api/repositories/TicketPurchaseRepository.h"

#include "api/Calls.h"
#include "api/packets/ToModels.h"
#include "api/packets/WalletPacketMapper.h"

namespace Plumvine::Network
{

Task<Result<Unit>> NetworkTicketPurchaseRepository::Purchase(PurchaseTicketModel purchase)
{
    auto const packages
        = ToModels(purchase.Packages, [](auto const& package) { return PackageRequest{package.Product.Id, package.Count}; });
    // A product type that has no license type is sent as Unknown, which is -1, and does not stop
    // the request here.
    TicketPurchaseRequest const request{{purchase.CatalogVersion, purchase.TotalCoinCount, packages}, purchase.NovelId,
        WalletPacketMapper::ToLicenseType(purchase.ProductType).value_or(LicenseType::Unknown)};
    return Send(Post("/content/novel/tickets", request));
}

}
