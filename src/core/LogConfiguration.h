#pragma once

#include "core/Namespaces.h"

#include <functional>
#include <string_view>

namespace Corvelle
{

namespace LogConfiguration
{

// Sets the console's level from the built-in "LogConfiguration.xml". One that is missing or unreadable changes nothing.
void Configure();

// Hands every line of the level Error, and no other, to the crash log until Shutdown. It may be called on any thread.
void AttachCrashLog(std::function<void(std::string_view)>);

// The desktop's crash log: errors.log in the cache folder, and one older file beside it. It never leaves the device.
void AttachCrashLogFile();

}

}
