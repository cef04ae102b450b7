#pragma once

#include <cstdint>

namespace Trellis
{

// Grows whenever the pixels of any texture are replaced: the same shapes may then give another picture.
uint64_t TextureChangeCount();

}
