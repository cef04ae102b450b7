#pragma once

#include "app/platform/PlatformSdks.h"
#include "ui/UIInterfaces.h"

namespace Corvelle::UI
{
class UIPopup;
}

namespace Plumvine::Services
{

// Closes the app while the operator has set the maintenance flag.
class RemoteConfigService final : public Object, public IMainternanceObserver
{
public:
    struct Config
    {
        static constexpr auto MAINTERANCE = "mainternance";
    };

    RemoteConfigService(Ref<UIService>, Ref<IRemoteConfig>, IRemoteConfig::Values defaults);

    // A failure is logged and leaves the flag as it is.
    Task<> FetchAsync();

    bool isMainternance() const { return m_isMainternance; }

    // The new value counts from a later frame on.
    void UpdateMainteranceStatus() override { Run(ActivateAsync()); }
    // During maintenance it shows the dialog that ends the app.
    bool CheckMainternanceStatus() override;

private:
    Task<> ActivateAsync();

    Ref<UIService> m_uiService;
    Ref<IRemoteConfig> m_remoteConfig;
    IRemoteConfig::Values m_defaults;
    Ref<UIPopup> m_dialog;
    bool m_isMainternance = false;
};

}
