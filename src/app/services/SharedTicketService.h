#pragma once

#include "api/repositories/SharedTicketCountRepository.h"
#include "api/repositories/SharedTicketProductCatalogRepository.h"
#include "api/repositories/SharedTicketPurchaseRepository.h"

namespace Plumvine::Services
{

// The tickets that serve many novels.
class SharedTicketService final : public Object
{
public:
    SharedTicketService(Ref<Network::ISharedTicketCountRepository> countRepository,
        Ref<Network::ISharedTicketProductCatalogRepository> catalogRepository,
        Ref<Network::ISharedTicketPurchaseRepository> purchaseRepository)
        : m_sharedTicketCountRepository(std::move(countRepository))
        , m_sharedTicketProductCatalogRepository(std::move(catalogRepository))
        , m_sharedTicketPurchaseRepository(std::move(purchaseRepository))
    {
    }

    Task<Result<OwnSharedTicketsModel>> GetOwnSharedTickets() { return m_sharedTicketCountRepository->GetOwnSharedTickets(); }

    Task<Result<SharedTicketProductCatalogModel>> GetSharedTicketProductCatalog()
    {
        return m_sharedTicketProductCatalogRepository->GetSharedTicketProductCatalog();
    }

    Task<Result<Unit>> Purchase(PurchaseSharedTicketProductModel purchase) { return m_sharedTicketPurchaseRepository->Purchase(purchase); }

private:
    Ref<Network::ISharedTicketCountRepository> m_sharedTicketCountRepository;
    Ref<Network::ISharedTicketProductCatalogRepository> m_sharedTicketProductCatalogRepository;
    Ref<Network::ISharedTicketPurchaseRepository> m_sharedTicketPurchaseRepository;
};

}
