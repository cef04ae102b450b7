#include "app/services/TicketService.h"

#include "engine/tasks/Combinators.h"

#include <algorithm>
#include <climits>

namespace Plumvine::Services
{

namespace
{

List<TicketProductModel> ProductsOf(List<TicketItemModel> const& packs, auto const& method, int paidEpisodeCount)
{
    if (!method.IsAvailable)
        return {};
    std::vector<TicketProductModel> products;
    for (auto const& pack : packs)
    {
        auto const price = std::clamp<int64_t>(int64_t{method.CoinsPerTicket} * pack.TicketCount, INT_MIN, INT_MAX);
        products.push_back({.Id = pack.Id,
            .TicketCount = pack.TicketCount,
            .CoinCount = static_cast<int>(price),
            .IsAvailable = paidEpisodeCount >= pack.TicketCount});
    }
    return products;
}

}

TicketService::TicketService(Ref<Network::IContentNovelRepository> novelRepository, Ref<Network::ITicketCountRepository> countRepository,
    Ref<Network::ITicketCatalogRepository> catalogRepository, Ref<Network::ITicketPurchaseRepository> purchaseRepository,
    Ref<Network::ITicketUseRepository> useRepository)
    : m_contentNovelRepository(std::move(novelRepository))
    , m_ticketCountRepository(std::move(countRepository))
    , m_ticketCatalogRepository(std::move(catalogRepository))
    , m_ticketPurchaseRepository(std::move(purchaseRepository))
    , m_ticketUseRepository(std::move(useRepository))
{
}

Task<Result<TicketProductCatalogModel>> TicketService::GetTicketCatalog(int64_t novelId, TicketProductType productType)
{
    auto const [packs, novel, paidCount] = co_await WhenAll(m_ticketCatalogRepository->GetTicketItemCatalog(novelId, productType),
        m_contentNovelRepository->GetContentNovel(novelId), m_contentNovelRepository->GetPaidEpisodeCount(novelId));
    if (!packs.IsOk() || !novel.IsOk() || !paidCount.IsOk())
        co_return Error();

    auto const& setting = novel.Value()->Setting;
    co_return Ok(
        TicketProductCatalogModel{packs.Value().Version, ProductsOf(packs.Value().RentalTickets, setting.RentalMethod, paidCount.Value()),
            ProductsOf(packs.Value().PossessionTickets, setting.PossessionMethod, paidCount.Value())});
}

}
