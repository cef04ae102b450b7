/*
 * Keeps a maintenance flag in step with the remote configuration: the defaults are set, the values
 * fetched, then activated, and the flag is read from the active values. The status check turns a
 * raised flag into a dialog.
 */
#include "app/platform/RemoteConfigService.h"

#include "app/AppDialogs.h"
#include "engine/base/Log.h"
#include "ui/UIService.h"

namespace Plumvine::Services
{

RemoteConfigService::RemoteConfigService(Ref<UIService> uiService, Ref<IRemoteConfig> remoteConfig, IRemoteConfig::Values defaults)
    : m_uiService(std::move(uiService))
    , m_remoteConfig(std::move(remoteConfig))
    , m_defaults(std::move(defaults))
{
}

Task<> RemoteConfigService::FetchAsync()
{
    try
    {
        m_remoteConfig->SetDefaults(m_defaults);
        co_await m_remoteConfig->Fetch();
        UpdateMainteranceStatus();
    }
    catch (std::exception const& error)
    {
        Log::Error("The remote configuration could not be fetched: {}", error.what());
    }
}

Task<> RemoteConfigService::ActivateAsync()
{
    co_await m_remoteConfig->Activate();
    m_isMainternance = m_remoteConfig->GetBool(Config::MAINTERANCE);
}

bool RemoteConfigService::CheckMainternanceStatus()
{
    // The kept dialog stops repeated calls from opening a second one; they still return the flag.
    if (m_isMainternance && !m_dialog)
        m_dialog = AppDialogs::ShowFarewell(*m_uiService, UIService::GetString("COMMON_TEXT_IS_MAINTERNANCE"), "COMMON_TEXT_CONFIRM");
    return m_isMainternance;
}

}
