#pragma once

#include "core/Namespaces.h"
#include "engine/format/DateTime.h"

namespace Corvelle
{

namespace TimeUtility
{

// A time stamp counts Unix milliseconds.
inline DateTimeOffset FromUnixTimestamp(int64_t timestamp)
{
    return DateTimeOffset::FromUnixTimeMilliseconds(timestamp);
}

inline int64_t ToUnixTimestamp(DateTimeOffset time)
{
    return time.ToUnixTimeMilliseconds();
}

// A time stamp of the server, as the device's clock shows it.
inline DateTimeOffset ConvertToDateTime(int64_t serverTimeStamp)
{
    return FromUnixTimestamp(serverTimeStamp).ToLocalTime();
}

}

}
