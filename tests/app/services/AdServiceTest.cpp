/*
 * Tests the ad service against a fake network that notes the loads and shows of full-screen ads
 * and can delay or fail them. The Ads struct joins this network to a signed-in account and the
 * service, and its Start runs the initialization, which also begins to load ads ahead. Settings of
 * the network must therefore be made before Start if the first load is to feel them. The error
 * texts come from the shipped data through the function that the fixture installs.
 */
#include "app/AppTexts.h"
#include "app/services/AccountService.h"
#include "app/services/ads/AdMobAdService.h"
#include "engine/tasks/Frame.h"
#include "tests/engine/support/Frames.h"
#include "tests/foundation/support/ShippedData.h"
#include "ui/UIService.h"

#include <gmock/gmock.h>

namespace Plumvine::Services
{

namespace
{

using namespace Ad;
using namespace Trellis::Testing;
using testing::ElementsAre;

class FakeNetwork final : public IAdNetwork
{
public:
    std::vector<std::string> Loads;
    std::vector<std::string> Shows;
    double LoadSeconds = 0;
    bool FailsToLoad = false;
    // Ok(true) is an earned reward, Ok(false) an ad that was not watched to the end, and an error
    // an ad that could not be shown.
    Result<bool, AdError> ShowOutcome = Ok(true);
    int RemovedBanners = 0;

    Task<> InitializeAsync() override { return Frame::Next(); }

    Task<Result<LoadedAd, AdError>> LoadAsync(AdFormat, std::string unitId) override
    {
        // Noted before the delay, so a load counts from its start, even if it fails or comes too
        // late.
        Loads.push_back(unitId);
        co_await Delay(LoadSeconds);
        // Read after the delay, so a change made during a load still decides how that load ends.
        if (FailsToLoad)
            co_return Error(AdError{3, "no fill"});
        co_return Ok(std::make_shared<FakeAd>(*this, unitId));
    }

    FunctionDisposable ShowBanner(std::string const&, Callback<AdError>) override
    {
        return FunctionDisposable([this] { ++RemovedBanners; });
    }

private:
    struct FakeAd final : IFullScreenAd
    {
        FakeAd(FakeNetwork& network, std::string unitId)
            : Network(network)
            , UnitId(std::move(unitId))
        {
        }

        Task<Result<bool, AdError>> ShowAsync(std::string userId) override
        {
            Network.Shows.push_back(UnitId + ":" + userId);
            return Task<Result<bool, AdError>>::Completed(Network.ShowOutcome);
        }

        // A plain reference: the network must outlive the ads it handed out.
        FakeNetwork& Network;
        std::string UnitId;
    };
};

struct Ads
{
    explicit Ads(std::string interstitialUnit = "")
    {
        auto network = Make<FakeNetwork>();
        // Kept aside for the tests before the network is moved into the service.
        Network = network;
        Account->SetAccount({.UserId = "haru"});
        Service = Make<AdMobAdService>(
            AdMobPlatformConfiguration{"app", "reward", "banner", std::move(interstitialUnit)}, Account, std::move(network));
    }

    void Start() const
    {
        Await(Service->Initialize());
        // Initialize does not wait for the loads it starts, so a few frames let an undelayed load
        // finish.
        StepFrames(3);
    }

    // Empty when the reward was earned.
    std::string Reward() const
    {
        auto const result = Await(Service->ShowRewardedAd());
        return result.IsOk() ? "" : result.Error();
    }

    Owned<AccountService> Account = Make<AccountService>(nullptr, nullptr);
    Ref<FakeNetwork> Network;
    Owned<AdMobAdService> Service;
};

class AdService : public testing::Test
{
protected:
    AdService()
    {
        UIService::SetGetStringFunc([texts = Plumvine::Testing::LoadShippedData().Texts](auto key, auto arguments)
            { return AppTexts::GetString(*texts, key, arguments); });
    }
};

TEST_F(AdService, TellsHowARewardedAdEnded)
{
    struct Case
    {
        Result<bool, AdError> Outcome;
        std::string Text;
        // Two loads are the one ahead and its replacement after the ad was shown. An ad that could
        // not be shown is not replaced within the call, which leaves one.
        size_t Loads;
    };
    for (auto const& each : std::vector<Case>{
             {Ok(true), "", 2},
             {Ok(false), "광고 시청이 완료되지 않았습니다.", 2},
             {Error(AdError{7, "busy"}), "광고를 볼 수 없습니다.(코드: 7)", 1},
         })
    {
        Ads const ads;
        ads.Network->ShowOutcome = each.Outcome;
        ads.Start();
        EXPECT_EQ(ads.Reward(), each.Text);
        EXPECT_THAT(ads.Network->Shows, ElementsAre("reward:haru"));
        EXPECT_EQ(ads.Network->Loads.size(), each.Loads);
    }
}

TEST_F(AdService, ShowsNothingBeforeItIsReadyOrWithoutAUser)
{
    Ads const ads("pause");
    EXPECT_EQ(ads.Reward(), "AdMob이 초기화되지 않았습니다.");
    Await(ads.Service->ShowInterstitialAd());
    // Before the start this hands out a banner that never reached the network, so disposing of it
    // removes nothing there.
    ads.Service->ShowBannerAd().Dispose();
    EXPECT_TRUE(ads.Network->Loads.empty());
    EXPECT_EQ(ads.Network->RemovedBanners, 0);

    ads.Start();
    ads.Account->Clear();
    EXPECT_EQ(ads.Reward(), "유저 정보를 확인할 수 없습니다.");
    // Asked twice, as a refusal for want of a user must not use up the loaded ad or start another
    // load.
    EXPECT_EQ(ads.Reward(), "유저 정보를 확인할 수 없습니다.");
    EXPECT_THAT(ads.Network->Loads, ElementsAre("reward", "pause"));
    EXPECT_TRUE(ads.Network->Shows.empty());
}

TEST_F(AdService, ReportsAFailedPreloadOnceAndThenLoadsAgain)
{
    Ads const ads;
    ads.Network->FailsToLoad = true;
    ads.Start();
    // The network works again, yet the first call still reports the stored failure; the second
    // gets a newly loaded ad.
    ads.Network->FailsToLoad = false;
    EXPECT_EQ(ads.Reward(), "광고를 로드할 수 없습니다.(코드: 3)");
    EXPECT_EQ(ads.Reward(), "");
}

TEST_F(AdService, GivesUpAfterTenSecondsAndKeepsTheLateAd)
{
    Ads const ads;
    // The load takes 12 seconds and the service waits for 10. The 3 seconds stepped afterwards
    // make 13, so by then the late ad has arrived and is shown without another wait.
    ads.Network->LoadSeconds = 12;
    ads.Start();
    auto const began = Time::Elapsed();
    EXPECT_EQ(ads.Reward(), "광고를 로드할 수 없습니다.(시간 초과)");
    EXPECT_NEAR(Time::Elapsed() - began, 10, 0.1);

    StepSeconds(3);
    EXPECT_TRUE(ads.Service->ShowRewardedAd().IsDone());
    EXPECT_EQ(ads.Network->Shows.size(), 1);
}

TEST_F(AdService, KeepsInterstitialsThreeMinutesApart)
{
    Ads const ads("pause");
    ads.Start();
    // The seconds add up: at 0 the first ad is shown, at 100 nothing happens, and at 180 the three
    // minutes are over and a second one is shown.
    for (auto const& [seconds, shows] : {std::pair(0, 1), {100, 1}, {80, 2}})
    {
        AdvanceWallClock(TimeSpan::FromSeconds(seconds));
        Await(ads.Service->ShowInterstitialAd());
        EXPECT_EQ(std::ssize(ads.Network->Shows), shows);
    }

    Ads const withoutUnit;
    withoutUnit.Start();
    Await(withoutUnit.Service->ShowInterstitialAd());
    EXPECT_THAT(withoutUnit.Network->Loads, ElementsAre("reward"));
}

TEST_F(AdService, RemovesEachBannerOnce)
{
    Ads const ads;
    ads.Start();
    auto const first = ads.Service->ShowBannerAd();
    // A new banner removes the one before it, so disposing of the first afterwards must not count
    // again, nor the second Dispose of the second.
    auto const second = ads.Service->ShowBannerAd();
    EXPECT_EQ(ads.Network->RemovedBanners, 1);
    first.Dispose();
    EXPECT_EQ(ads.Network->RemovedBanners, 1);
    second.Dispose();
    second.Dispose();
    EXPECT_EQ(ads.Network->RemovedBanners, 2);
}

TEST_F(AdService, GivesRewardsAwayOnlyWithoutAdvertisingUnits)
{
    auto const account = Make<AccountService>(nullptr, nullptr);
    account->SetAccount({.UserId = "haru"});
    // A missing configuration and one without units both give the reward for free. As soon as a
    // rewarded unit is named, an ad is required, and none is earned here.
    for (auto const& [adMob, isFree] : std::vector<std::pair<std::optional<AdMobConfiguration>, bool>>{{std::nullopt, true},
             {AdMobConfiguration(), true}, {AdMobConfiguration{AdMobPlatformConfiguration{.RewardedAdUnitId = "reward"}}, false}})
    {
        auto const service = CreateAdService({.AdMob = adMob}, account);
        Await(service->Initialize());
        EXPECT_EQ(Await(service->ShowRewardedAd()).IsOk(), isFree);
    }
}

}

}
