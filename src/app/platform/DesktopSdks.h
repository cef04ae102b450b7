#pragma once

#include "app/platform/PlatformSdks.h"
#include "engine/storage/Paths.h"

// On the desktop nothing leaves the device: notifications go to the log, the push token names the installation, and the remote
// configuration is a file.
namespace Plumvine::DesktopSdks
{

PlatformSdks Create();

// A JSON object such as {"mainternance": true}. It need not exist.
Path RemoteConfigFile();

}
