#pragma once

#include "engine/audio/AudioClip.h"

#include <memory>

namespace Trellis
{

// Plays one piece of music at a time, and in silence where there is no device. Opening and closing a device wait for the desktop's sound
// server, which may hang, so all of this happens on a thread of its own.
class SoundDevice
{
public:
    SoundDevice();

    // A thread that hangs is left behind, to end with the process.
    ~SoundDevice();

    // From the beginning, in the place of what was playing. Without a clip it only stops.
    void Play(std::shared_ptr<AudioClip const>, bool loops);
    void SetPaused(bool);

    // Until the clip ends; a pause changes nothing. A clip that cannot be decoded is logged and ends at once.
    bool IsPlaying() const;

private:
    class Player;

    std::shared_ptr<Player> m_player;
};

}
