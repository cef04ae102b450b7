#pragma once

#include "app/services/ads/IAdService.h"
#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/tasks/TaskSource.h"
#include "screens/reading/flow/ReadingServices.h"
#include "tests/screens/support/SignedInFixture.h"
#include "tests/screens/support/Widgets.h"

namespace Plumvine::Testing
{

// An advertisement that runs until the test ends it.
class HeldAdService final : public Services::IAdService
{
public:
    Task<> Initialize() override { return Task<>::Completed(); }
    Services::Ad::FunctionDisposable ShowBannerAd() override { return Services::Ad::FunctionDisposable(); }
    Task<> ShowInterstitialAd() override { return Task<>::Completed(); }

    Task<Result<Unit, std::string>> ShowRewardedAd() override
    {
        ++Shown;
        Reward = {};
        return Reward.Get();
    }

    TaskSource<Result<Unit, std::string>> Reward;
    int Shown = 0;
};

// All that the viewer needs, and a list screen on view from which to read.
class ReadingFixture : public SignedInFixture
{
protected:
    ReadingFixture();

    void OpenAnotherScene() const;
    std::string_view SceneName() const;
    // The texts of the uppermost popup; none without one.
    std::vector<std::string> PopupTexts() const;
    // Of the uppermost popup: the first button that shows a text with this beginning.
    void Click(std::string_view label) const;
    // Since the last call.
    int CountRequests(std::string const& requestLine);

    Owned<HeldAdService> const m_ads = Make<HeldAdService>();
    Screens::ReadingServices m_services;
};

}
