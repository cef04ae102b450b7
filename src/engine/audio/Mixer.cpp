/*
 * Lends the one device to the player whose id is in m_playerId, where 0 stands for nobody. Calls
 * from other players do nothing, so a displaced source cannot stop its successor. The device
 * pauses while either the app or the music is paused.
 */
#include "engine/audio/Mixer.h"

#include "engine/base/Shutdown.h"
#include "engine/platform/Platform.h"

namespace Trellis
{

Mixer& Mixer::Get()
{
    return Singleton<Mixer>();
}

Mixer::Mixer()
{
    Platform::Get().PauseChanged.Connect(this, [this](bool) { ApplyPause(); });
}

void Mixer::PlayMusic(Object const& player, std::shared_ptr<AudioClip const> clip, bool loop)
{
    m_playerId = player.InstanceId();
    m_device.Play(std::move(clip), loop);
    // Clears a pause left by the previous player, which works only once m_playerId is set.
    SetMusicPaused(player, false);
}

void Mixer::StopMusic(Object const& player)
{
    if (m_playerId != player.InstanceId())
        return;
    m_playerId = 0;
    m_device.Play(nullptr, false);
}

void Mixer::SetMusicPaused(Object const& player, bool isPaused)
{
    if (m_playerId != player.InstanceId())
        return;
    m_isMusicPaused = isPaused;
    ApplyPause();
}

bool Mixer::HasMusicOf(Object const& player) const
{
    return m_playerId == player.InstanceId() && m_device.IsPlaying();
}

void Mixer::ApplyPause()
{
    m_device.SetPaused(Platform::Get().IsPaused() || m_isMusicPaused);
}

}
