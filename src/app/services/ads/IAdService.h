#pragma once

#include "app/services/ads/FunctionDisposable.h"
#include "core/Result.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"
#include "foundation/settings/ServerConfiguration.h"

#include <string>

namespace Plumvine::Services
{

class AccountService;

class IAdService : public Object
{
public:
    virtual Task<> Initialize() = 0;

    // Ok when the reward was earned; an error is a text for the user.
    virtual Task<Result<Unit, std::string>> ShowRewardedAd() = 0;

    // Disposing removes the banner.
    virtual Ad::FunctionDisposable ShowBannerAd() = 0;

    // Ends when the advertisement is closed or skipped.
    virtual Task<> ShowInterstitialAd() = 0;
};

// The dummy service, unless the configuration names advertising units.
Owned<IAdService> CreateAdService(IServerConfiguration const&, Ref<AccountService>);

}
