#pragma once

#include "app/services/caches/PerAccount.h"
#include "models/wallet/SubscriptionPassModel.h"

#include <map>

namespace Plumvine::Services
{

class SubscriptionPassService final : public Object
{
public:
    explicit SubscriptionPassService(Ref<AccountService>);

    // Asks the server, and keeps the two passes: Premium, then AdFree.
    Task<Result<List<SubscriptionPassModel>>> GetAllSubscriptionPass();

    // The pass that serves such a novel, expired or not; the empty pass when none does.
    Task<Result<SubscriptionPassModel>> GetSubscriptionPass(NovelPaymentMethod);
    void UpdateSubscriptionPass(SubscriptionPassType, DateTimeOffset expiredAt);

private:
    PerAccount<std::map<SubscriptionPassType, SubscriptionPassModel>> m_subscriptionPassDic;
};

}
