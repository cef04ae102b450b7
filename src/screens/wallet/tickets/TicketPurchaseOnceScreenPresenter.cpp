#include "screens/wallet/tickets/TicketPurchaseOnceScreenPresenter.h"

#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/TicketService.h"
#include "engine/tasks/Combinators.h"

namespace Plumvine::Screens
{

namespace
{

List<TicketProductModel> ProductsOf(TicketProductCatalogModel const& catalog, TicketProductType type)
{
    if (type == TicketProductType::None)
        return {};
    return type == TicketProductType::Rental ? catalog.RentalTicketProducts : catalog.PossessionTicketProducts;
}

}

TicketPurchaseOnceScreenPresenter::TicketPurchaseOnceScreenPresenter(Ref<Services::ContentService> contentService,
    Ref<Services::CoinService> coinService, Ref<Services::TicketService> ticketService, int64_t novelId, TicketProductType productType)
    : m_contentService(std::move(contentService))
    , m_coinService(std::move(coinService))
    , m_ticketService(std::move(ticketService))
    , m_novelId(novelId)
    , m_productType(productType)
{
}

Task<bool> TicketPurchaseOnceScreenPresenter::FetchAsync()
{
    auto const [novel, limit, coins, catalog]
        = co_await WhenAll(m_contentService->GetContentNovel(m_novelId, false), m_contentService->GetMaxPurchasableTicketCount(m_novelId),
            m_coinService->GetOwnCoinCount(), m_ticketService->GetTicketCatalog(m_novelId, m_productType));
    m_token.ThrowIfCancelled();
    if (!novel.IsOk() || !limit.IsOk() || !coins.IsOk() || !catalog.IsOk())
        co_return false;

    TicketBasket basket(ProductsOf(catalog.Value(), m_productType), limit.Value());
    for (auto const& item : m_state->Basket.Items())
        basket.SetCount(item.Product.Id, item.Count);
    if (!m_state->IsFetched)
        basket.SetBestItemCount();
    m_state.Update(
        [&](auto& next)
        {
            next.IsFetched = true;
            next.NovelTitle = novel.Value()->Title;
            next.CoinCount = coins.Value();
            next.CatalogVersion = catalog.Value().Version;
            next.Basket = basket;
        });
    co_return true;
}

Task<> TicketPurchaseOnceScreenPresenter::FetchOwnCoinCountAsync()
{
    auto const busy = m_state.Hold(&TicketPurchaseOnceScreenState::IsLoading);
    auto const coins = co_await m_coinService->GetOwnCoinCount();
    m_token.ThrowIfCancelled();
    if (coins.IsOk())
        m_state.Update([&](auto& next) { next.CoinCount = coins.Value(); });
}

void TicketPurchaseOnceScreenPresenter::SetCount(int64_t productId, int count)
{
    if (!m_state->IsPurchasing)
        m_state.Update([&](auto& next) { next.Basket.SetCount(productId, count); });
}

Task<bool> TicketPurchaseOnceScreenPresenter::PurchaseAsync()
{
    if (m_state->IsPurchasing || !m_state->Basket.Summary().IsAvailable)
        co_return false;
    auto const busy = m_state.Hold(&TicketPurchaseOnceScreenState::IsPurchasing);
    auto const purchase = BuildPurchase();
    auto const result = co_await m_ticketService->Purchase(purchase);
    m_token.ThrowIfCancelled();
    if (!result.IsOk())
    {
        // The prices may have changed, or only the answer was lost.
        co_await FetchAsync();
        co_return false;
    }
    m_state.Update(
        [&](auto& next)
        {
            next.CoinCount -= purchase.TotalCoinCount;
            next.Basket.CheckOut();
        });
    co_return true;
}

PurchaseTicketModel TicketPurchaseOnceScreenPresenter::BuildPurchase() const
{
    auto builder = PurchaseTicketModel::Builder(m_novelId, m_productType, m_state->CatalogVersion);
    for (auto const& item : m_state->Basket.Items())
    {
        if (item.Count > 0)
            builder.AddPackage(item.Product, item.Count);
    }
    return builder.Build();
}

}
