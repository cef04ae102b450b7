#include "api/wallet/SharedTicketProductCatalogRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

namespace
{

SharedTicketProductModel ToProduct(ItemPacket const& item)
{
    return {.Id = item.ItemId, .TicketCount = item.Count, .CoinCount = WalletPacketMapper::Narrow(item.Price)};
}

}

Task<Result<SharedTicketProductCatalogModel>> NetworkSharedTicketProductCatalogRepository::GetSharedTicketProductCatalog()
{
    return Fetch<TicketCatalogPacket>(Get("/content/novel/ticket/catalog/general"),
        [](auto const& reply) { return SharedTicketProductCatalogModel{reply.CatalogVersion, ToModels(reply.Possess, ToProduct)}; });
}

}
