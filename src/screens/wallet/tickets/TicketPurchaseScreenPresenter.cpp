#include "screens/wallet/tickets/TicketPurchaseScreenPresenter.h"

#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/TicketService.h"
#include "engine/tasks/Combinators.h"

#include <algorithm>

namespace Plumvine::Screens
{

TicketPurchaseScreenPresenter::TicketPurchaseScreenPresenter(Ref<Services::CoinService> coinService,
    Ref<Services::ContentService> contentService, Ref<Services::TicketService> ticketService, int64_t novelId)
    : m_coinService(std::move(coinService))
    , m_contentService(std::move(contentService))
    , m_ticketService(std::move(ticketService))
    , m_novelId(novelId)
{
}

Task<bool> TicketPurchaseScreenPresenter::FetchAsync()
{
    auto const busy = m_state.Hold(&TicketPurchaseScreenState::IsLoading);
    auto const [novel, unread, limit, coins, tickets, catalog]
        = co_await WhenAll(m_contentService->GetContentNovel(m_novelId, false), m_contentService->GetUnreadEpisodeCount(m_novelId),
            m_contentService->GetMaxPurchasableTicketCount(m_novelId), m_coinService->GetOwnCoinCount(),
            m_ticketService->GetOwnTickets(m_novelId), m_ticketService->GetTicketCatalog(m_novelId, TicketProductType::None));
    m_token.ThrowIfCancelled();
    if (!novel.IsOk() || !unread.IsOk() || !limit.IsOk() || !coins.IsOk() || !tickets.IsOk() || !catalog.IsOk())
        co_return false;
    m_state.Update(
        [&](auto& next)
        {
            next.IsFetched = true;
            next.NovelTitle = novel.Value()->Title;
            next.UnreadEpisodeCount = unread.Value();
            next.CoinCount = coins.Value();
            next.RentalTicketCount = tickets.Value().GetCountByCategory(TicketCategory::Rental);
            next.PossessionTicketCount = tickets.Value().GetCountByCategory(TicketCategory::Possession);
            next.MaxPurchasableTicketCount = limit.Value();
            next.TicketCatalog = catalog.Value();
        });
    co_return true;
}

Task<bool> TicketPurchaseScreenPresenter::PurchaseAsync(TicketProductType type, TicketProductModel product)
{
    if (m_state->IsPurchasing)
        co_return false;
    auto const busy = m_state.Hold(&TicketPurchaseScreenState::IsPurchasing);
    auto const result = co_await m_ticketService->Purchase(
        PurchaseTicketModel::Builder(m_novelId, type, m_state->TicketCatalog.Version).AddPackage(product, 1).Build());
    m_token.ThrowIfCancelled();
    if (result.IsOk())
        Book(type, product);
    // Also after a failure: the prices may have changed, or only the answer was lost.
    co_await FetchAsync();
    co_return result.IsOk();
}

void TicketPurchaseScreenPresenter::Book(TicketProductType type, TicketProductModel const& product)
{
    m_state.Update(
        [&](auto& next)
        {
            next.CoinCount -= product.CoinCount;
            (type == TicketProductType::Rental ? next.RentalTicketCount : next.PossessionTicketCount) += product.TicketCount;
            next.MaxPurchasableTicketCount = std::max(next.MaxPurchasableTicketCount - product.TicketCount, 0);
        });
}

}
