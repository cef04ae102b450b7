#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/tasks/Task.h"

#include <memory>

namespace Trellis
{

struct AudioOptions
{
    bool Loop = false;
    float Delay = 0; // In unscaled seconds.
};

// Plays music until it is stopped or retired. Only one source is heard at a time: the one that started last.
class AudioSource : public Object
{
public:
    // From the beginning, in the place of what was playing. Without a clip it only stops.
    void Play(std::shared_ptr<AudioClip const>, AudioOptions = {});

    // Also lets go of the clip.
    void Stop();

    // A pause holds a delay too.
    void SetPaused(bool);

    std::shared_ptr<AudioClip const> const& Clip() const { return m_clip; }

    // From Play on, delay included, until the clip ends, is paused or is stopped.
    bool IsPlaying() const;

private:
    void OnRetired() override { Stop(); }
    Task<> StartAsync(AudioOptions, CancellationToken);

    std::shared_ptr<AudioClip const> m_clip;
    CancellationTokenSource m_start;
    bool m_isWaiting = false;
    bool m_isPaused = false;
};

}
