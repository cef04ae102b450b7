#pragma once

#include "api/wallet/WalletPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/ShopProductModel.h"

namespace Plumvine::Network
{

class IShopProductRepository : public Object
{
public:
    virtual Task<Result<ShopProductCatalog>> GetSubscriptionPassCatalog() = 0;
    virtual Task<Result<PassPurchasePacket>> PurchaseSubscriptionPass(int itemId, int price, int version) = 0;
};

class NetworkShopProductRepository final : public IShopProductRepository
{
public:
    Task<Result<ShopProductCatalog>> GetSubscriptionPassCatalog() override;
    Task<Result<PassPurchasePacket>> PurchaseSubscriptionPass(int itemId, int price, int version) override;
};

}
