#pragma once

#include "api/repositories/ContentNovelRepository.h"
#include "api/repositories/TicketCatalogRepository.h"
#include "api/repositories/TicketCountRepository.h"
#include "api/repositories/TicketPurchaseRepository.h"
#include "api/repositories/TicketUseRepository.h"

namespace Plumvine::Services
{

// The tickets of single novels.
class TicketService final : public Object
{
public:
    TicketService(Ref<Network::IContentNovelRepository>, Ref<Network::ITicketCountRepository>, Ref<Network::ITicketCatalogRepository>,
        Ref<Network::ITicketPurchaseRepository>, Ref<Network::ITicketUseRepository>);

    Task<Result<OwnTicketsModel>> GetOwnTickets(int64_t novelId) { return m_ticketCountRepository->GetOwnTickets(novelId); }

    // None asks for both kinds of pack.
    Task<Result<TicketProductCatalogModel>> GetTicketCatalog(int64_t novelId, TicketProductType);
    Task<Result<Unit>> Purchase(PurchaseTicketModel purchase) { return m_ticketPurchaseRepository->Purchase(std::move(purchase)); }

    // Without a category this registers the licence of a free episode.
    Task<Result<Unit>> Use(int64_t episodeId) { return m_ticketUseRepository->Use(episodeId); }
    Task<Result<Unit, ErrorCode>> Use(TicketCategory category, int64_t episodeId)
    {
        return m_ticketUseRepository->Use(category, episodeId);
    }
    Task<Result<Unit, ErrorCode>> Use(TicketCategory category, List<int64_t> episodeIds)
    {
        return m_ticketUseRepository->Use(category, std::move(episodeIds));
    }

private:
    Ref<Network::IContentNovelRepository> m_contentNovelRepository;
    Ref<Network::ITicketCountRepository> m_ticketCountRepository;
    Ref<Network::ITicketCatalogRepository> m_ticketCatalogRepository;
    Ref<Network::ITicketPurchaseRepository> m_ticketPurchaseRepository;
    Ref<Network::ITicketUseRepository> m_ticketUseRepository;
};

}
