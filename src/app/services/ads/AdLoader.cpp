#include "app/services/ads/AdLoader.h"

#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "ui/UIService.h"

namespace Plumvine::Services::Ad
{

namespace
{

constexpr double timeoutSeconds = 10;

Task<> CancelAfterTimeout(CancellationTokenSource source)
{
    co_await Delay(timeoutSeconds, source.Token());
    source.Cancel();
}

}

AdLoader::AdLoader(Ref<IAdNetwork> network, AdFormat format, std::string unitId)
    : m_network(std::move(network))
    , m_format(format)
    , m_unitId(std::move(unitId))
{
}

void AdLoader::Preload()
{
    if (m_channel.Count() == 0)
        Run(LoadFromNetwork());
}

Task<AdLoader::Outcome> AdLoader::Load()
{
    Preload();
    CancellationTokenSource const patience;
    Finally const stopTimer([&] { patience.Cancel(); });
    Run(CancelAfterTimeout(patience));
    if (auto outcome = (co_await SuppressCancellation(m_channel.ReadAsync(patience.Token()))).value_or(std::nullopt))
        co_return std::move(*outcome);
    co_return Error(UIService::GetString("AD_ERROR_TIMED_OUT"));
}

Task<> AdLoader::LoadFromNetwork()
{
    auto ad = co_await m_network->LoadAsync(m_format, m_unitId);
    if (ad.IsOk())
    {
        m_channel.TryWrite(Ok(std::move(ad).Value()));
        co_return;
    }
    Log::Error("The {} advertisement failed to load: {}", m_format == AdFormat::Rewarded ? "rewarded" : "interstitial", ad.Error().Message);
    m_channel.TryWrite(Error(UIService::GetString("AD_ERROR_CODE", ad.Error().Code)));
}

}
