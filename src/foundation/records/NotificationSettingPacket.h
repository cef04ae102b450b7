#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/format/DateTime.h"

#include <optional>

namespace Plumvine
{

struct NotificationSettingPacket
{
    bool IsAllowUpdateReceive = false;
    bool IsAllowEventReceive = false;
    bool IsAllowNightReceive = false;
    DateTimeOffset EventReceiveUpdatedAt;
    DateTimeOffset NightReceiveUpdatedAt;

    static NotificationSettingPacket const DEFAULT;

    struct Changes
    {
        std::optional<bool> IsAllowUpdateReceive;
        std::optional<bool> IsAllowEventReceive;
        std::optional<bool> IsAllowNightReceive;
    };

    [[nodiscard]] NotificationSettingPacket With(Changes const& changes) const
    {
        return {changes.IsAllowUpdateReceive.value_or(IsAllowUpdateReceive), changes.IsAllowEventReceive.value_or(IsAllowEventReceive),
            changes.IsAllowNightReceive.value_or(IsAllowNightReceive), EventReceiveUpdatedAt, NightReceiveUpdatedAt};
    }

    bool operator==(NotificationSettingPacket const&) const = default;
    TRELLIS_DESCRIBE(NotificationSettingPacket, IsAllowUpdateReceive, IsAllowEventReceive, IsAllowNightReceive, EventReceiveUpdatedAt,
        NightReceiveUpdatedAt)
};

inline constexpr NotificationSettingPacket NotificationSettingPacket::DEFAULT{.IsAllowUpdateReceive = true};

}
