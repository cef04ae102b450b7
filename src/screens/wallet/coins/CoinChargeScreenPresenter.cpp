/*
 * Keeps the state of the coin charge screen and changes it after calls to the coin service.
 * Products, balance refreshes and purchases all end in SetBalance, which keeps the coin count and
 * the shortfall in step.
 */
#include "screens/wallet/coins/CoinChargeScreenPresenter.h"

#include "app/services/CoinService.h"

#include <algorithm>

namespace Plumvine::Screens
{

CoinChargeScreenPresenter::CoinChargeScreenPresenter(
    Ref<Services::CoinService> coinService, int requiredCoinCount, int64_t insufficientCoinCount)
    : Presenter({.RequiredCoinCount = requiredCoinCount, .InsufficientCoinCount = insufficientCoinCount})
    , m_coinService(std::move(coinService))
{
}

Task<bool> CoinChargeScreenPresenter::FetchProductItems()
{
    auto const products = co_await m_coinService->GetProducts();
    // Checked after the await and before the state is touched, so an answer that comes after
    // cancellation changes nothing.
    m_token.ThrowIfCancelled();
    if (!products.IsOk())
        co_return false;
    m_state.Update(
        [&](auto& next)
        {
            next.IsFetched = true;
            next.Products = products.Value().Items;
        });
    SetBalance(products.Value().CoinCount);
    co_return true;
}

Task<> CoinChargeScreenPresenter::FetchOwnCoinCount()
{
    auto const balance = co_await m_coinService->GetOwnCoinCount();
    m_token.ThrowIfCancelled();
    if (balance.IsOk())
        SetBalance(balance.Value());
}

Task<Result<Unit, std::string>> CoinChargeScreenPresenter::Purchase(CoinProductModel product)
{
    if (m_state->IsPurchasing)
        co_return Error(std::string());
    // The flag stays up while this local lives, so it is lowered on success, error and exception
    // alike.
    auto const busy = m_state.Hold(&CoinChargeScreenState::IsPurchasing);
    auto const balance = co_await m_coinService->Purchase(product);
    m_token.ThrowIfCancelled();
    if (!balance.IsOk())
        co_return Error(balance.Error());
    SetBalance(balance.Value());
    co_return Ok();
}

void CoinChargeScreenPresenter::SetBalance(int64_t balance)
{
    m_state.Update(
        [balance](auto& next)
        {
            next.CoinCount = balance;
            // With 10 required, a balance of 4 leaves 6 missing, and a balance of 12 gives -2,
            // which is raised to 0.
            next.InsufficientCoinCount = std::max<int64_t>(next.RequiredCoinCount - balance, 0);
        });
}

}
