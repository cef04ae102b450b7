#pragma once

#include "core/Namespaces.h"
#include "engine/format/DateTime.h"

namespace Corvelle
{

namespace TimeUtility
{

// A time stamp of the server, in Unix milliseconds, as the device's clock shows it.
inline DateTimeOffset ConvertToDateTime(int64_t serverTimeStamp)
{
    return DateTimeOffset::FromUnixTimeMilliseconds(serverTimeStamp).ToLocalTime();
}

}

}
