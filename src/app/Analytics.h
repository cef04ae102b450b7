#pragma once

#include "core/Namespaces.h"

#include <string_view>

namespace Plumvine::Analytics
{

// Where the app reports its use and names the user for crash reports. On the desktop nothing leaves the device: both go to the debug log.
void LogEvent(std::string_view name, std::string_view parameter, std::string_view value);
void SetCrashReportUserId(std::string_view userId);

}
