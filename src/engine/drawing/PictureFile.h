#pragma once

#include "engine/base/Bytes.h"

#include <cstdint>
#include <optional>

// What is checked before a decoder sees a file. A few bytes can state any size, and the decoders take the memory for it at once.
namespace Trellis::PictureFile
{

// Of a PNG or a JPEG; nothing for other data.
std::optional<uint64_t> StatedPixels(ByteSpan);

// The PNG with only the chunks that make its picture, and a proper end. The decoder never returns from other chunks that are cut short,
// and unpacks texts and profiles of any number.
Bytes BarePng(ByteSpan png);

// Each scan goes over the whole picture again, and a short file can hold thousands.
bool HasTooManyScans(ByteSpan jpeg);

}
