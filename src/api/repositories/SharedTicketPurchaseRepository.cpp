/*
 * Buys a shared ticket product by posting the catalog version, the coin price and the package.
 */
#include "api/repositories/SharedTicketPurchaseRepository.h"

#include "api/Calls.h"
#include "api/packets/WalletPackets.h"

namespace Plumvine::Network
{

Task<Result<Unit>> NetworkSharedTicketPurchaseRepository::Purchase(PurchaseSharedTicketProductModel purchase)
{
    // A purchase is one package with a count of 1, so the product's CoinCount is also the total.
    SharedTicketPurchaseRequest const request{
        purchase.CatalogVersion, purchase.Product.CoinCount, {PackageRequest{purchase.Product.Id, 1}}};
    return Fetch<SharedTicketPurchasePacket>(Post("/content/novel/tickets/general", request), [](auto const&) { return Unit(); });
}

}
