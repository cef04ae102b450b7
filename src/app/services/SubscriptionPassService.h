#pragma once

#include "app/services/caches/Ask.h"
#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/SubscriptionPassModel.h"

namespace Plumvine::Services
{

class WalletService;

class SubscriptionPassService final : public Object
{
public:
    explicit SubscriptionPassService(Ref<WalletService>);

    // Asks the server, and keeps the two passes: Premium, then AdFree.
    Task<Result<List<SubscriptionPassModel>>> GetAllSubscriptionPass();

    // The pass that serves such a novel, expired or not; the empty pass when none does. It is kept only where passes are sold.
    Task<Result<SubscriptionPassModel>> GetSubscriptionPass(NovelPaymentMethod, Ask = Ask::IfOutdated);
    void UpdateSubscriptionPass(SubscriptionPassType, DateTimeOffset expiredAt);

private:
    Ref<WalletService> m_walletService;
};

}
