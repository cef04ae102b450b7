#include "api/account/NotificationSettingsRepository.h"

#include "api/Calls.h"
#include "api/account/AccountPackets.h"

namespace Plumvine::Network
{

Task<Result<std::optional<NotificationSettingPacket>>> NetworkNotificationSettingsRepository::GetSettingsAsync()
{
    auto const result
        = co_await Fetch<NotificationSettingPacket, ErrorCode>(Get("/user/setting", Json(), Handling(ErrorCode::NOT_EXIST_DEVICE_SETTING)));
    if (result.IsOk())
        co_return Ok(result.Value());
    if (result.Error() == ErrorCode::NOT_EXIST_DEVICE_SETTING)
        co_return Ok(std::nullopt);
    co_return Error();
}

Task<Result<NotificationSettingPacket>> NetworkNotificationSettingsRepository::SaveSettingsAsync(NotificationSettingPacket settings)
{
    return Fetch<NotificationSettingPacket>(Patch("/user/setting",
        UpdateUserSettingRequest{settings.IsAllowUpdateReceive, settings.IsAllowEventReceive, settings.IsAllowNightReceive}));
}

}
