#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/objects/Object.h"

#include <memory>

namespace Trellis
{

// The sound device: one stream of music, held while the app is paused. It opens at the first sound, and where there is no device it
// plays on in silence. A clip that cannot be decoded is logged.
class Mixer : public Object
{
public:
    static Mixer& Get();

    Mixer();
    ~Mixer() override;

    // Takes the stream from whoever had it. The other three calls concern the stream only while this player has it.
    void PlayMusic(Object const& player, std::shared_ptr<AudioClip const>, bool loop);
    void StopMusic(Object const& player);
    void SetMusicPaused(Object const& player, bool);
    bool HasMusicOf(Object const& player) const;

private:
    class Device;

    bool Open();
    void ApplyPause();

    std::unique_ptr<Device> m_device;
    int64_t m_playerId = 0;
    bool m_isMusicPaused = false;
};

}
