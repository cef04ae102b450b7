#pragma once

#include "engine/audio/SoundDevice.h"
#include "engine/objects/Object.h"

namespace Trellis
{

// Shares the sound device among its players: one stream of music, held while the app is paused.
class Mixer : public Object
{
public:
    static Mixer& Get();

    Mixer();

    // Takes the stream from whoever had it. The other three calls concern the stream only while this player has it.
    void PlayMusic(Object const& player, std::shared_ptr<AudioClip const>, bool loop);
    void StopMusic(Object const& player);
    void SetMusicPaused(Object const& player, bool);
    bool HasMusicOf(Object const& player) const;

private:
    void ApplyPause();

    SoundDevice m_device;
    int64_t m_playerId = 0;
    bool m_isMusicPaused = false;
};

}
