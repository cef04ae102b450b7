#include "app/services/SubscriptionPassService.h"

#include "api/wallet/WalletCalls.h"
#include "app/services/WalletService.h"

#include <algorithm>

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

Task<Result<List<SubscriptionPassModel>>> FetchPasses()
{
    auto const reply = co_await Network::WebServiceHelper::CallGetSubscriptionPassAPI();
    if (!reply.IsOk())
        co_return Error();
    co_return Ok(reply.Value().ToReadOnlyList());
}

}

SubscriptionPassService::SubscriptionPassService(Ref<WalletService> walletService)
    : m_walletService(std::move(walletService))
{
}

Task<Result<List<SubscriptionPassModel>>> SubscriptionPassService::GetAllSubscriptionPass()
{
    auto const wallet = m_walletService->Current();
    co_return co_await wallet->Passes().Read(FetchPasses, Ask::Afresh);
}

Task<Result<SubscriptionPassModel>> SubscriptionPassService::GetSubscriptionPass(NovelPaymentMethod method, Ask ask)
{
    auto const type = PassTypeOf(method);
    if (type == SubscriptionPassType::None)
        co_return Ok(SubscriptionPassModel::EMPTY());

    auto const wallet = m_walletService->Current();
    auto& kept = wallet->Passes();
    auto const passes = co_await (kept.Shown().Value() ? kept.Read(FetchPasses, ask) : FetchPasses());
    if (!passes.IsOk())
        co_return Error();
    auto const pass = std::ranges::find(passes.Value(), type, &SubscriptionPassModel::Type);
    co_return Ok(pass == passes.Value().end() ? SubscriptionPassModel::EMPTY() : *pass);
}

void SubscriptionPassService::UpdateSubscriptionPass(SubscriptionPassType type, DateTimeOffset expiredAt)
{
    auto const wallet = m_walletService->Current();
    wallet->Passes().Put(wallet->Passes()
            .Shown()
            .Value()
            .value_or(List<SubscriptionPassModel>())
            .With(
                [&](auto& passes)
                {
                    std::erase_if(passes, [type](auto const& pass) { return pass.Type == type; });
                    passes.push_back({type, expiredAt});
                }));
}

}
