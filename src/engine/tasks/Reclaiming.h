#pragma once

namespace Trellis::Detail
{

// Shutdown destroys the coroutines that still wait, one by one. What their guards settle must not wake the others.
bool IsReclaiming();

}
