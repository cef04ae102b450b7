#include "app/services/SubscriptionPassService.h"

#include "api/AccountCalls.h"

namespace Plumvine::Services
{

namespace
{

SubscriptionPassType PassTypeOf(NovelPaymentMethod method)
{
    switch (method)
    {
    case NovelPaymentMethod::Free: return SubscriptionPassType::AdFree;
    case NovelPaymentMethod::PremiumPass: return SubscriptionPassType::Premium;
    default: return SubscriptionPassType::None;
    }
}

}

SubscriptionPassService::SubscriptionPassService(Ref<AccountService> accountService)
    : m_subscriptionPassDic(this, *accountService)
{
}

Task<Result<List<SubscriptionPassModel>>> SubscriptionPassService::GetAllSubscriptionPass()
{
    auto const cache = m_subscriptionPassDic.Current();
    cache->clear();
    auto const reply = co_await Network::WebServiceHelper::CallGetSubscriptionPassAPI();
    if (!reply.IsOk())
        co_return Error();
    auto const passes = reply.Value().ToReadOnlyList();
    for (auto const& pass : passes)
        cache->insert_or_assign(pass.Type, pass);
    co_return Ok(passes);
}

Task<Result<SubscriptionPassModel>> SubscriptionPassService::GetSubscriptionPass(NovelPaymentMethod method)
{
    auto const type = PassTypeOf(method);
    if (type == SubscriptionPassType::None)
        co_return Ok(SubscriptionPassModel::EMPTY());
    if (auto const cache = m_subscriptionPassDic.Current(); cache->contains(type))
        co_return Ok(cache->at(type));

    auto const reply = co_await Network::WebServiceHelper::CallGetSubscriptionPassAPI();
    if (!reply.IsOk())
        co_return Error();
    co_return Ok(reply.Value().Find(type));
}

void SubscriptionPassService::UpdateSubscriptionPass(SubscriptionPassType type, DateTimeOffset expiredAt)
{
    m_subscriptionPassDic.Current()->insert_or_assign(type, SubscriptionPassModel{type, expiredAt});
}

}
