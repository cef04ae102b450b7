#pragma once

#include "engine/audio/AudioClip.h"

#include <memory>

namespace Trellis::Testing
{

// A WAV file whose samples all have one level, by which a test can tell what is heard.
std::shared_ptr<AudioClip> Tone(int16_t level, double seconds);

}
