#include "app/services/CoinService.h"

#include "api/wallet/CoinProductRepository.h"
#include "api/wallet/CoinRepository.h"
#include "api/wallet/ShopProductRepository.h"
#include "app/services/AccountService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/WalletService.h"
#include "foundation/enums/PriceUnitTypeExtensions.h"
#include "ui/UIService.h"

namespace Plumvine::Services
{

CoinService::CoinService(Ref<Network::ICoinRepository> coinRepository, Ref<Network::ICoinProductRepository> coinProductRepository,
    Ref<Network::IShopProductRepository> shopProductRepository, Ref<AccountService> accountService,
    Ref<SubscriptionPassService> subscriptionPassService, Ref<WalletService> walletService)
    : m_coinRepository(std::move(coinRepository))
    , m_coinProductRepository(std::move(coinProductRepository))
    , m_shopProductRepository(std::move(shopProductRepository))
    , m_accountService(std::move(accountService))
    , m_subscriptionPassService(std::move(subscriptionPassService))
    , m_walletService(std::move(walletService))
{
}

Task<Result<int64_t>> CoinService::ReadOwnCoinCount(Ask ask)
{
    auto const wallet = m_walletService->Current();
    co_return co_await wallet->Coins().Read([this] { return FetchOwnCoinCount(); }, ask);
}

Task<Result<int64_t>> CoinService::ReadCoinsFor(int64_t price)
{
    auto const known = m_walletService->Current()->Coins().Shown().Value();
    return ReadOwnCoinCount(known && *known >= price ? Ask::IfOutdated : Ask::Afresh);
}

Task<Result<int64_t>> CoinService::FetchOwnCoinCount()
{
    auto const coins = co_await m_coinRepository->Fetch();
    if (!coins.IsOk())
        co_return Error();
    co_return Ok(coins.Value().CoinCount);
}

Task<Result<CoinProductsModel>> CoinService::GetProducts()
{
    auto const wallet = m_walletService->Current();
    auto const listing = co_await m_coinProductRepository->Fetch();
    if (!listing.IsOk())
        co_return Error();
    wallet->Coins().Put(listing.Value().Coin.CoinCount);
    co_return Ok(FromPacket(listing.Value()));
}

Task<Result<List<ShopProductModel>>> CoinService::GetSubscriptionPassCatalog()
{
    auto const catalog = co_await m_shopProductRepository->GetSubscriptionPassCatalog();
    if (!catalog.IsOk())
        co_return Error();
    co_return Ok(catalog.Value().Products);
}

Task<Result<int64_t, std::string>> CoinService::Purchase(CoinProductModel product)
{
    auto const wallet = m_walletService->Current();
    auto const balance = co_await m_coinProductRepository->Purchase(product.Id);
    if (balance.IsOk())
    {
        wallet->Coins().Put(balance.Value());
        co_return Ok(balance.Value());
    }
    auto const code = balance.Error().Code;
    auto const isHandled = std::ranges::count(Network::handledCoinPurchaseErrors, code) > 0;
    co_return Error(isHandled ? UIService::GetString("SERVER_ERROR_" + ToString(code)) : std::string());
}

Task<Result<int64_t>> CoinService::PurchaseSubscriptionPass(ShopProductModel product)
{
    auto const buyer = m_accountService->Account();
    auto const wallet = m_walletService->Current();
    auto const purchase = co_await m_shopProductRepository->PurchaseSubscriptionPass(product.ItemId, product.Price, product.Version);
    if (!purchase.IsOk())
        co_return Error();
    wallet->Coins().Put(purchase.Value().Coin.CoinCount);
    if (IsSameUser(buyer, m_accountService->Account()))
    {
        for (auto const& pass : purchase.Value().ToReadOnlyList())
            m_subscriptionPassService->UpdateSubscriptionPass(pass.Type, pass.ExpiredAt);
    }
    co_return Ok(purchase.Value().Coin.CoinCount);
}

CoinProductsModel CoinService::FromPacket(Network::CoinProductsPacket const& packet)
{
    return {packet.Coin.CoinCount, ToList(packet.Items | std::views::transform([](auto const& item) { return FromPacket(item); }))};
}

CoinProductModel CoinService::FromPacket(Network::ItemPacket const& item)
{
    return {item.ItemId, item.Name, item.Count, item.Price, GetPriceString(item.PriceUnit, item.Price)};
}

}
