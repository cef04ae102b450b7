#pragma once

#include "core/Namespaces.h"
#include "engine/platform/Platform.h"

namespace Corvelle
{

namespace Vibration
{

inline void Vibrate(int milliseconds)
{
    Platform::Get().Vibrate(milliseconds);
}

}

}
