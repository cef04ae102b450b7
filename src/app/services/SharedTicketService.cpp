#include "app/services/SharedTicketService.h"

namespace Plumvine::Services
{

Task<Result<OwnSharedTicketsModel>> SharedTicketService::ReadOwnSharedTickets(Ask ask)
{
    auto const wallet = m_walletService->Current();
    co_return co_await wallet->SharedTickets().Read([this] { return m_sharedTicketCountRepository->GetOwnSharedTickets(); }, ask);
}

Task<Result<Unit>> SharedTicketService::Purchase(PurchaseSharedTicketProductModel purchase)
{
    auto const wallet = m_walletService->Current();
    auto const receipt = co_await m_sharedTicketPurchaseRepository->Purchase(purchase);
    if (!receipt.IsOk())
        co_return Error();
    wallet->Take(receipt.Value(), wallet->SharedTickets());
    co_return Ok();
}

}
