#pragma once

#include "app/platform/PlatformSdks.h"

// The steps of the start-up that concern the platform's services. What these report as failed is logged and stops nothing.
namespace Plumvine
{

struct ServerConfiguration;

namespace Services
{
class INotificationService;
class RemoteConfigService;
}

namespace AdaptivePerformanceConfig
{
void Setup(Ref<IPerformanceHints> const&);
}

void StartAttribution(IInstallAttribution&, ServerConfiguration const&);

// It does not wait for the remote configuration. Every push token is registered for whoever is signed in when it comes.
Task<> StartCloudServicesAsync(Ref<ICloudServices>, Ref<Services::RemoteConfigService>, Ref<Services::INotificationService>);

}
