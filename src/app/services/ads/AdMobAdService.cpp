#include "app/services/ads/AdMobAdService.h"

#include "app/services/AccountService.h"
#include "engine/base/Log.h"
#include "ui/UIService.h"

namespace Plumvine::Services
{

namespace
{

constexpr double secondsBetweenInterstitials = 180;

}

AdMobAdService::AdMobAdService(AdMobPlatformConfiguration configuration, Ref<AccountService> accountService, Owned<Ad::IAdNetwork> network)
    : m_adMobPlatformConfiguration(std::move(configuration))
    , m_accountService(std::move(accountService))
    , m_network(std::move(network))
    , m_rewardedAdLoader(Make<Ad::AdLoader>(m_network, Ad::AdFormat::Rewarded, m_adMobPlatformConfiguration.RewardedAdUnitId))
    , m_interstitialAdLoader(Make<Ad::AdLoader>(m_network, Ad::AdFormat::Interstitial, m_adMobPlatformConfiguration.InterstitialAdUnitId))
{
}

Task<> AdMobAdService::Initialize()
{
    co_await m_network->InitializeAsync();
    m_isInitialized = true;
    m_rewardedAdLoader->Preload();
    if (!m_adMobPlatformConfiguration.InterstitialAdUnitId.empty())
        m_interstitialAdLoader->Preload();
}

Task<Result<Unit, std::string>> AdMobAdService::ShowRewardedAd()
{
    if (!m_isInitialized)
        co_return Error(UIService::GetString("AD_ERROR_NOT_INITIALIZED"));
    auto const ad = co_await m_rewardedAdLoader->Load();
    if (!ad.IsOk())
        co_return Error(UIService::GetString("AD_ERROR_LOAD", ad.Error()));
    auto const account = m_accountService->Account();
    if (!account || account->UserId.empty())
    {
        m_rewardedAdLoader->PutBack(ad.Value());
        co_return Error(UIService::GetString("AD_ERROR_NO_USER"));
    }

    auto const isRewarded = co_await ad.Value()->ShowAsync(account->UserId);
    if (!isRewarded.IsOk())
    {
        Log::Error("The rewarded advertisement failed to show: {}", isRewarded.Error().Message);
        co_return Error(UIService::GetString("AD_ERROR_SHOW", isRewarded.Error().Code));
    }
    m_rewardedAdLoader->Preload();
    if (!isRewarded.Value())
        co_return Error(UIService::GetString("AD_ERROR_NOT_FINISHED"));
    co_return Ok();
}

Ad::FunctionDisposable AdMobAdService::ShowBannerAd()
{
    if (!m_isInitialized || m_adMobPlatformConfiguration.BannerAdUnitId.empty())
        return Ad::FunctionDisposable();
    m_bannerAd.Dispose();
    m_bannerAd = m_network->ShowBanner(m_adMobPlatformConfiguration.BannerAdUnitId,
        {this, [](Ad::AdError const& error) { Log::Error("The banner advertisement failed to load: {}", error.Message); }});
    return m_bannerAd;
}

Task<> AdMobAdService::ShowInterstitialAd()
{
    auto const isTooSoon = DateTimeOffset::UtcNow() < m_lastInterstitialAdShowTime + TimeSpan::FromSeconds(secondsBetweenInterstitials);
    if (!m_isInitialized || m_adMobPlatformConfiguration.InterstitialAdUnitId.empty() || isTooSoon)
        co_return;
    auto const ad = co_await m_interstitialAdLoader->Load();
    if (!ad.IsOk())
        co_return;

    m_lastInterstitialAdShowTime = DateTimeOffset::UtcNow();
    if (auto const shown = co_await ad.Value()->ShowAsync(""); shown.IsOk())
        m_interstitialAdLoader->Preload();
    else
        Log::Error("The interstitial advertisement failed to show: {}", shown.Error().Message);
}

}
