#pragma once

#include "engine/base/Bytes.h"

#include <string>

namespace Trellis
{

// A sound file as it is stored (Ogg Vorbis, MP3 or WAV). It is decoded while it plays.
struct AudioClip
{
    std::string Name;
    Bytes Encoded;
};

}
