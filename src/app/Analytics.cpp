/*
 * Writes each event and user id as one debug line and keeps no state of its own.
 */
#include "app/Analytics.h"

#include "engine/base/Log.h"

namespace Plumvine::Analytics
{

void LogEvent(std::string_view name, std::string_view parameter, std::string_view value)
{
    Log::Debug("Analytics event {}: {} = {}", name, parameter, value);
}

void SetCrashReportUserId(std::string_view userId)
{
    Log::Debug("Crash reports name the user \"{}\"", userId);
}

}
