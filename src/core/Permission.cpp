#include "core/Permission.h"

#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"

namespace Corvelle
{

Task<> Permission::Request(std::string permission, Callback<> onGranted, Optional<Callback<>> onDenied)
{
    if (!Platform::Get().HasPermission(permission))
    {
        // The system's dialog needs a moment to take the focus, and gives it back with the answer.
        constexpr double dialogSeconds = 0.2;
        Platform::Get().RequestPermission(permission);
        co_await Delay(dialogSeconds);
        co_await WaitUntil([] { return Platform::Get().HasFocus(); });
    }

    if (Platform::Get().HasPermission(permission))
        onGranted();
    else if (onDenied)
        (*onDenied)();
    else
        OpenAppSetting();
}

void Permission::OpenAppSetting()
{
    Platform::Get().OpenAppSettings();
}

}
