#include "app/services/ads/IAdService.h"

#include "app/services/ads/AdMobAdService.h"
#include "app/services/ads/DummyAdService.h"
#include "engine/tasks/Frame.h"

namespace Plumvine::Services
{

namespace
{

// The desktop has no advertising library. A build that asks for real advertisements must not give their rewards away, so loads fail.
class DesktopAdNetwork final : public Ad::IAdNetwork
{
public:
    Task<> InitializeAsync() override { return Frame::Next(); }

    Task<Result<Ad::LoadedAd, Ad::AdError>> LoadAsync(Ad::AdFormat, std::string) override
    {
        co_await Frame::Next();
        co_return Error(Ad::AdError{-1, "this platform has no advertisements"});
    }

    Ad::FunctionDisposable ShowBanner(std::string const&, Callback<Ad::AdError>) override { return Ad::FunctionDisposable(); }
};

}

Owned<IAdService> CreateAdService(IServerConfiguration const& configuration, Ref<AccountService> accountService)
{
    if (!configuration.AdMob || !configuration.AdMob->Android)
        return Make<DummyAdService>();
    return Make<AdMobAdService>(*configuration.AdMob->Android, std::move(accountService), Make<DesktopAdNetwork>());
}

}
