#include "engine/audio/Mixer.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/platform/Platform.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace Trellis
{

namespace
{

constexpr int sampleRate = 44100;
constexpr int bufferSamples = 2048;

struct Free
{
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};

SDL_RWops* StreamOf(AudioClip const& clip)
{
    return SDL_RWFromConstMem(clip.Encoded.data(), static_cast<int>(clip.Encoded.size()));
}

bool OpenAudio()
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return false;
    if (Mix_OpenAudio(sampleRate, MIX_DEFAULT_FORMAT, 2, bufferSamples) == 0)
        return true;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

// The dummy driver consumes sound at the pace of a real one, so clips end and loop as they would.
bool OpenSilentAudio()
{
    Log::Info("There is no sound device ({}).", SDL_GetError());
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    return OpenAudio();
}

void LogUnplayable(AudioClip const& clip)
{
    Log::Error("The sound {} cannot be played: {}", clip.Name, Mix_GetError());
}

}

class Mixer::Device
{
public:
    ~Device()
    {
        Music.reset();
        Mix_CloseAudio();
        Mix_Quit();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    std::shared_ptr<AudioClip const> Clip; // The mixing thread reads from it for as long as the music exists.
    std::unique_ptr<Mix_Music, Free> Music;
};

Mixer& Mixer::Get()
{
    return Singleton<Mixer>();
}

Mixer::Mixer()
{
    Platform::Get().PauseChanged.Connect(this, [this](bool) { ApplyPause(); });
}

Mixer::~Mixer() = default;

bool Mixer::Open()
{
    if (!m_device && (OpenAudio() || OpenSilentAudio()))
        m_device = std::make_unique<Device>();
    return m_device != nullptr;
}

void Mixer::PlayMusic(Object const& player, std::shared_ptr<AudioClip const> clip, bool loop)
{
    if (!Open())
        return LogUnplayable(*clip);
    m_device->Music.reset();
    m_device->Clip = std::move(clip);
    m_device->Music.reset(Mix_LoadMUS_RW(StreamOf(*m_device->Clip), SDL_TRUE));
    if (!m_device->Music || Mix_PlayMusic(m_device->Music.get(), loop ? -1 : 1) != 0)
        LogUnplayable(*m_device->Clip);
    m_playerId = player.InstanceId();
    SetMusicPaused(player, false);
}

void Mixer::StopMusic(Object const& player)
{
    if (m_playerId != player.InstanceId())
        return;
    m_playerId = 0;
    m_device->Music.reset();
    m_device->Clip.reset();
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
    return m_playerId == player.InstanceId() && Mix_PlayingMusic();
}

void Mixer::ApplyPause()
{
    if (!m_device)
        return;
    Platform::Get().IsPaused() || m_isMusicPaused ? Mix_PauseMusic() : Mix_ResumeMusic();
}

}
