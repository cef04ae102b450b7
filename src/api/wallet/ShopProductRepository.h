#pragma once

#include "api/Repositories.h"
#include "api/wallet/WalletPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/wallet/ShopProductModel.h"

namespace Plumvine::Network
{

class NetworkShopProductRepository final : public Object
{
public:
    Task<Result<ShopProductCatalog>> GetSubscriptionPassCatalog();
    Task<Result<PassPurchasePacket, ErrorCode>> PurchaseSubscriptionPass(int itemId, int price, int version);
};

}
