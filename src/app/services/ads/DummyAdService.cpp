#include "app/services/ads/DummyAdService.h"

#include "engine/base/Log.h"

namespace Plumvine::Services
{

namespace
{

void Note(std::string_view call)
{
    Log::Debug("<color=yellow>[DummyAdService] {}</color>", call);
}

}

Task<> DummyAdService::Initialize()
{
    Note("Initialize");
    co_return;
}

Task<Result<Unit, std::string>> DummyAdService::ShowRewardedAd()
{
    Note("ShowRewardedAd");
    co_return Ok();
}

Ad::FunctionDisposable DummyAdService::ShowBannerAd()
{
    Note("ShowBannerAd");
    return Ad::FunctionDisposable();
}

Task<> DummyAdService::ShowInterstitialAd()
{
    Note("ShowInterstitialAd");
    co_return;
}

}
