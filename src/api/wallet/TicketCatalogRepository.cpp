#include "api/wallet/TicketCatalogRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

namespace
{

TicketItemCatalogModel ToCatalog(TicketCatalogPacket const& packet)
{
    auto const toItem = [](ItemPacket const& item) { return TicketItemModel{item.ItemId, item.Count}; };
    return {packet.CatalogVersion, ToModels(packet.Rental, toItem), ToModels(packet.Possess, toItem)};
}

}

Task<Result<TicketItemCatalogModel>> NetworkTicketCatalogRepository::GetTicketItemCatalog(int64_t novelId, TicketProductType productType)
{
    TicketCatalogRequest const request{novelId, WalletPacketMapper::ToLicenseType(productType)};
    return Fetch<TicketCatalogPacket>(Get("/content/novel/ticket/catalog", request), ToCatalog);
}

}
