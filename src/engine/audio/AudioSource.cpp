/*
 * Plays a clip through the shared Mixer after an optional delay. Play stops what went before and
 * starts a coroutine, which Stop cancels through m_start; m_isWaiting covers the time until the
 * Mixer has the music.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/Mixer.h"
#include "engine/tasks/Frame.h"

namespace Trellis
{

void AudioSource::Play(std::shared_ptr<AudioClip const> clip, AudioOptions options)
{
    Stop();
    m_clip = std::move(clip);
    if (m_clip)
        Run(StartAsync(options, m_start.Restart()));
}

Task<> AudioSource::StartAsync(AudioOptions options, CancellationToken token)
{
    m_isWaiting = true;
    // Frames spent paused take nothing off the delay.
    for (auto remaining = options.Delay; remaining > 0; remaining -= m_isPaused ? 0 : Time::UnscaledDelta())
        co_await Frame::Start(token);
    m_isWaiting = false;
    Mixer::Get().PlayMusic(*this, m_clip, options.Loop);
}

void AudioSource::Stop()
{
    if (!m_clip)
        return;
    m_start.Cancel();
    Mixer::Get().StopMusic(*this);
    m_clip.reset();
    m_isWaiting = m_isPaused = false;
}

void AudioSource::SetPaused(bool isPaused)
{
    // Pausing needs something that plays, and resuming needs an earlier pause.
    if (isPaused ? !IsPlaying() : !m_isPaused)
        return;
    m_isPaused = isPaused;
    Mixer::Get().SetMusicPaused(*this, isPaused);
}

bool AudioSource::IsPlaying() const
{
    return m_clip && !m_isPaused && (m_isWaiting || Mixer::Get().HasMusicOf(*this));
}

}
