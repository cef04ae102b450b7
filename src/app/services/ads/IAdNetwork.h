#pragma once

#include "app/services/ads/FunctionDisposable.h"
#include "core/Namespaces.h"
#include "core/Result.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

#include <memory>
#include <string>

namespace Plumvine::Services::Ad
{

enum class AdFormat
{
    Rewarded,
    Interstitial,
};

struct AdError
{
    int Code = 0;
    std::string Message;
};

// It is shown once, and destroyed by dropping it.
class IFullScreenAd
{
public:
    virtual ~IFullScreenAd() = default;

    // Ends when the advertisement is closed, with whether its reward was earned. The network reports that to our server under the user's
    // id.
    virtual Task<Result<bool, AdError>> ShowAsync(std::string userId) = 0;
};

using LoadedAd = std::shared_ptr<IFullScreenAd>;

// The advertising library of a platform. Whichever threads it uses, it answers on the main thread and in a later frame.
class IAdNetwork : public Object
{
public:
    virtual Task<> InitializeAsync() = 0;
    virtual Task<Result<LoadedAd, AdError>> LoadAsync(AdFormat, std::string unitId) = 0;

    // At the top of the screen and as wide as that, until it is disposed.
    virtual FunctionDisposable ShowBanner(std::string const& unitId, Callback<AdError> onLoadFailed) = 0;
};

}
