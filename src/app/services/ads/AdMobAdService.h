#pragma once

#include "app/services/ads/AdLoader.h"
#include "app/services/ads/IAdService.h"
#include "engine/format/DateTime.h"

namespace Plumvine::Services
{

// Shows the advertisements of a network, with one of each full-screen format loaded ahead.
class AdMobAdService final : public IAdService
{
public:
    AdMobAdService(AdMobPlatformConfiguration, Ref<AccountService>, Owned<Ad::IAdNetwork>);

    Task<> Initialize() override;
    Task<Result<Unit, std::string>> ShowRewardedAd() override;
    Ad::FunctionDisposable ShowBannerAd() override;
    Task<> ShowInterstitialAd() override;

private:
    AdMobPlatformConfiguration m_adMobPlatformConfiguration;
    Ref<AccountService> m_accountService;
    Owned<Ad::IAdNetwork> m_network;
    Owned<Ad::AdLoader> m_rewardedAdLoader;
    Owned<Ad::AdLoader> m_interstitialAdLoader;
    Ad::FunctionDisposable m_bannerAd;
    DateTimeOffset m_lastInterstitialAdShowTime;
    bool m_isInitialized = false;
};

}
