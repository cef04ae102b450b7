#include "screens/wallet/tickets/TicketPurchaseScreenPresenter.h"

#include "app/GlobalErrorPopup.h"
#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/TicketService.h"
#include "engine/tasks/Combinators.h"

#include <algorithm>

namespace Plumvine::Screens
{

TicketPurchaseScreenPresenter::TicketPurchaseScreenPresenter(Ref<Services::CoinService> coinService,
    Ref<Services::ContentService> contentService, Ref<Services::TicketService> ticketService, Ref<GlobalErrorPopup> errorPopup,
    int64_t novelId)
    : m_coinService(std::move(coinService))
    , m_contentService(std::move(contentService))
    , m_ticketService(std::move(ticketService))
    , m_errorPopup(std::move(errorPopup))
    , m_novelId(novelId)
{
}

Task<bool> TicketPurchaseScreenPresenter::Fetch()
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
            next.Content = TicketPurchaseScreenState::Fetched{
                .NovelTitle = novel.Value()->Title,
                .UnreadEpisodeCount = unread.Value(),
                .CoinCount = coins.Value(),
                .RentalTicketCount = tickets.Value().GetCountByCategory(TicketCategory::Rental),
                .PossessionTicketCount = tickets.Value().GetCountByCategory(TicketCategory::Possession),
                .MaxPurchasableTicketCount = limit.Value(),
                .TicketCatalog = catalog.Value(),
            };
        });
    co_return true;
}

Task<bool> TicketPurchaseScreenPresenter::Purchase(TicketProductType type, TicketProductModel product)
{
    if (m_state->IsPurchasing)
        co_return false;
    auto const version = std::get<TicketPurchaseScreenState::Fetched>(m_state->Content).TicketCatalog.Version;
    auto const busy = m_state.Hold(&TicketPurchaseScreenState::IsPurchasing);
    auto const result
        = co_await m_ticketService->Purchase(PurchaseTicketModel::Builder(m_novelId, type, version).AddPackage(product, 1).Build());
    m_token.ThrowIfCancelled();
    if (!result.IsOk())
    {
        // The prices may have changed, or only the answer was lost.
        co_await Fetch();
        co_return false;
    }
    Book(type, product);
    co_await m_errorPopup->Quietly(Fetch());
    m_token.ThrowIfCancelled();
    co_return true;
}

void TicketPurchaseScreenPresenter::Book(TicketProductType type, TicketProductModel const& product)
{
    m_state.Update(
        [&](auto& next)
        {
            auto& content = std::get<TicketPurchaseScreenState::Fetched>(next.Content);
            content.CoinCount -= product.CoinCount;
            (type == TicketProductType::Rental ? content.RentalTicketCount : content.PossessionTicketCount) += product.TicketCount;
            content.MaxPurchasableTicketCount = std::max(content.MaxPurchasableTicketCount - product.TicketCount, 0);
        });
}

}
