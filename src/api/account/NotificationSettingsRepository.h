#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/records/NotificationSettingPacket.h"

#include <optional>

namespace Plumvine::Network
{

class INotificationSettingsRepository : public Object
{
public:
    // No packet when the server has no settings for this device yet.
    virtual Task<Result<std::optional<NotificationSettingPacket>>> GetSettingsAsync() = 0;

    virtual Task<Result<NotificationSettingPacket>> SaveSettingsAsync(NotificationSettingPacket settings) = 0;
};

class NetworkNotificationSettingsRepository final : public INotificationSettingsRepository
{
public:
    Task<Result<std::optional<NotificationSettingPacket>>> GetSettingsAsync() override;
    Task<Result<NotificationSettingPacket>> SaveSettingsAsync(NotificationSettingPacket settings) override;
};

}
