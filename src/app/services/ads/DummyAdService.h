#pragma once

#include "app/services/ads/IAdService.h"

namespace Plumvine::Services
{

// For a build without advertisements: it shows nothing, and every reward counts as earned.
class DummyAdService final : public IAdService
{
public:
    Task<> Initialize() override;
    Task<Result<Unit, std::string>> ShowRewardedAd() override;
    Ad::FunctionDisposable ShowBannerAd() override;
    Task<> ShowInterstitialAd() override;
};

}
