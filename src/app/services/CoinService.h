#pragma once

#include "api/Repositories.h"
#include "app/services/caches/Ask.h"
#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/CoinProductModel.h"
#include "models/wallet/ShopProductModel.h"

namespace Plumvine::Network
{
struct CoinProductsPacket;
struct ItemPacket;
}

namespace Plumvine::Services
{

class AccountService;
class SubscriptionPassService;
class WalletService;

class CoinService final : public Object
{
public:
    CoinService(Ref<Network::ICoinRepository>, Ref<Network::ICoinProductRepository>, Ref<Network::IShopProductRepository>,
        Ref<AccountService>, Ref<SubscriptionPassService>, Ref<WalletService>);

    // Always asks the server.
    Task<Result<int64_t>> GetOwnCoinCount() { return ReadOwnCoinCount(Ask::Afresh); }
    Task<Result<int64_t>> ReadOwnCoinCount(Ask);
    // Coins may have come from elsewhere, so a balance that is too low for the price has just been read again.
    Task<Result<int64_t>> ReadCoinsFor(int64_t price);
    Task<Result<CoinProductsModel>> GetProducts();
    Task<Result<List<ShopProductModel>>> GetSubscriptionPassCatalog();

    // Both answer with the new balance. The error of a coin purchase is a text for the user, or empty when the global error dialog
    // tells of it.
    Task<Result<int64_t, std::string>> Purchase(CoinProductModel);
    Task<Result<int64_t>> PurchaseSubscriptionPass(ShopProductModel);

    static CoinProductsModel FromPacket(Network::CoinProductsPacket const&);
    static CoinProductModel FromPacket(Network::ItemPacket const&);

private:
    Task<Result<int64_t>> FetchOwnCoinCount();

    Ref<Network::ICoinRepository> m_coinRepository;
    Ref<Network::ICoinProductRepository> m_coinProductRepository;
    Ref<Network::IShopProductRepository> m_shopProductRepository;
    Ref<AccountService> m_accountService;
    Ref<SubscriptionPassService> m_subscriptionPassService;
    Ref<WalletService> m_walletService;
};

}
