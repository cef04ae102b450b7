#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/records/NotificationSettingPacket.h"

#include <optional>

namespace Plumvine::Network
{

class NetworkNotificationSettingsRepository final : public Object
{
public:
    // No packet when the server has no settings for this device yet.
    Task<Result<std::optional<NotificationSettingPacket>>> GetSettingsAsync();

    Task<Result<NotificationSettingPacket>> SaveSettingsAsync(NotificationSettingPacket settings);
};

}
