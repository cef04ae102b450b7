#include "engine/audio/SoundDevice.h"

#include "engine/base/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <span>
#include <thread>

namespace Trellis
{

namespace
{

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

constexpr int sampleRate = 44100;
constexpr int channelCount = 2;
constexpr int bufferSamples = 2048;

constexpr auto patienceAtTheEnd = 2s;
// A sound server that restarts is back within moments. After that, the next music looks for a device again.
constexpr auto patienceWithServer = 10s;
constexpr auto pauseBetweenTries = 1s;
// An open device keeps the sound card awake, even in silence.
constexpr auto silenceBeforeRest = 30s;

struct Free
{
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};

SDL_RWops* StreamOf(AudioClip const& clip)
{
    return SDL_RWFromConstMem(clip.Encoded.data(), static_cast<int>(clip.Encoded.size()));
}

bool OpenMixer()
{
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return false;
    if (Mix_OpenAudioDevice(sampleRate, AUDIO_S16SYS, channelCount, bufferSamples, nullptr, 0) == 0)
        return true;
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return false;
}

void CloseMixer()
{
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// The dummy driver consumes sound at the pace of a real one, so clips end and loop as they would.
bool OpenSilentMixer()
{
    auto const* const driver = SDL_GetHint(SDL_HINT_AUDIODRIVER);
    auto const chosen = driver ? std::optional<std::string>(driver) : std::nullopt;
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    auto const isOpen = OpenMixer();
    if (chosen)
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, chosen->c_str(), SDL_HINT_OVERRIDE);
    else
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
    return isOpen;
}

// Music that is cut off in the middle of a wave clicks, so it fades within 30 ms. The mixer's own fades take one step for each buffer.
class Fader
{
public:
    void Reset(float gain) { m_target = m_gain = gain; }
    void MoveTo(float gain) { m_target = gain; }

    // Returns when the sound has gone, or would have from a device that works.
    void FadeOut()
    {
        MoveTo(0);
        for (auto const deadline = Clock::now() + 200ms; m_gain > 0 && Clock::now() < deadline;)
            std::this_thread::sleep_for(2ms);
    }

    void Apply(std::span<int16_t> samples)
    {
        constexpr auto step = 1 / (0.03f * sampleRate);
        float const target = m_target;
        float gain = m_gain;
        if (gain == 1 && target == 1)
            return;
        for (size_t i = 0; i + channelCount <= samples.size(); i += channelCount)
        {
            gain = std::clamp(target, gain - step, gain + step);
            for (auto& sample : samples.subspan(i, channelCount))
                sample = static_cast<int16_t>(static_cast<float>(sample) * gain);
        }
        m_gain = gain;
    }

private:
    std::atomic<float> m_gain = 1;
    std::atomic<float> m_target = 1;
};

}

// Shared with the thread, since a stuck one outlives the device.
class SoundDevice::Player
{
public:
    struct Wish
    {
        std::shared_ptr<AudioClip const> Clip; // None for silence.
        bool Loops = false;
        bool IsPaused = false;
        int Number = 0; // Tells a clip that is played again from one that goes on.
        bool IsOver = false;

        bool operator==(Wish const&) const = default;
    };

    template<class Change>
    void Update(Change const& change)
    {
        std::scoped_lock const lock(m_mutex);
        change(m_wish);
        m_hasNews.notify_all();
    }

    bool IsPlaying()
    {
        std::scoped_lock const lock(m_mutex);
        return m_wish.Clip && m_endedNumber != m_wish.Number;
    }

    void Run()
    {
        // The mixer serves the whole process, and a thread that was left behind may still come to itself.
        static std::mutex mixer;
        std::scoped_lock const owner(mixer);
        std::unique_lock lock(m_mutex);
        while (!m_wish.IsOver)
        {
            auto const wish = m_wish;
            auto const isLost = std::exchange(m_isLost, false);
            lock.unlock();
            if (isLost)
                m_patienceEnd = Clock::now() + patienceWithServer;
            if (isLost || IsTimeToTryAgain())
                Reopen();
            Follow(wish);
            lock.lock();

            auto const hasNews = [&] { return m_wish != wish || m_isLost; };
            auto const canRest = m_isOpen && !IsSounding();
            if (m_hasNews.wait_for(lock, IsTimeToTryAgain() ? pauseBetweenTries : silenceBeforeRest, hasNews) || !canRest)
                continue;
            lock.unlock();
            Close();
            lock.lock();
        }
        lock.unlock();
        Stop();
        Close();
        SDL_TLSCleanup(); // SDL does it for its own threads alone.
        lock.lock();
        m_hasEnded = true;
        m_hasNews.notify_all();
    }

    bool WaitForEnd()
    {
        std::unique_lock lock(m_mutex);
        return m_hasNews.wait_for(lock, patienceAtTheEnd, [this] { return m_hasEnded; });
    }

private:
    void Follow(Wish const& wish)
    {
        if (wish.Number != m_playing.Number)
        {
            Stop();
            m_position = 0;
            m_playing = wish;
            if (wish.Clip && (!m_isOpen || m_isSilent))
                Reopen();
            else
                Start();
        }
        if (wish.IsPaused != m_playing.IsPaused)
        {
            m_playing.IsPaused = wish.IsPaused;
            ApplyPause();
        }
    }

    void Stop()
    {
        if (m_music && !Mix_PausedMusic())
            m_fader.FadeOut();
        m_music.reset();
    }

    void Start()
    {
        if (!m_playing.Clip)
            return;
        if (m_isOpen)
            m_music.reset(Mix_LoadMUS_RW(StreamOf(*m_playing.Clip), SDL_TRUE));
        m_fader.Reset(1);
        if (!m_music || Mix_PlayMusic(m_music.get(), m_playing.Loops ? -1 : 1) != 0)
        {
            Log::Error("The sound {} cannot be played: {}", m_playing.Clip->Name, Mix_GetError());
            m_endedNumber = m_playing.Number;
            return;
        }
        if (m_position > 0)
            Mix_SetMusicPosition(m_position);
        if (m_playing.IsPaused)
            Mix_PauseMusic();
        m_startedNumber = m_playing.Number;
    }

    void ApplyPause()
    {
        if (!m_isOpen && IsSounding())
            return Reopen();
        if (!m_music)
            return;
        if (m_playing.IsPaused)
        {
            m_fader.FadeOut();
            return Mix_PauseMusic();
        }
        Mix_ResumeMusic();
        m_fader.MoveTo(1);
    }

    bool IsSounding() const { return m_playing.Clip && !m_playing.IsPaused && m_endedNumber != m_playing.Number; }
    bool IsTimeToTryAgain() const { return m_isSilent && m_playing.Clip && Clock::now() < m_patienceEnd; }

    void Reopen()
    {
        Close();
        m_isOpen = OpenMixer();
        m_isSilent = !m_isOpen;
        if (m_isSilent)
        {
            Log::Info("There is no sound device ({}).", SDL_GetError());
            m_isOpen = OpenSilentMixer();
        }
        if (m_isOpen)
        {
            Mix_RegisterEffect(MIX_CHANNEL_POST, OnMixed, nullptr, this);
            SDL_AddEventWatch(OnEvent, this);
        }
        if (m_endedNumber != m_playing.Number)
            Start();
    }

    // The next Reopen goes on from where the music was.
    void Close()
    {
        m_startedNumber = 0; // Nothing that happens to the music here is its end.
        if (m_music)
            m_position = Mix_GetMusicPosition(m_music.get());
        m_music.reset();
        if (!std::exchange(m_isOpen, false))
            return;
        SDL_DelEventWatch(OnEvent, this);
        CloseMixer();
    }

    static void OnMixed(int, void* samples, int size, void* self)
    {
        auto& player = *static_cast<Player*>(self);
        player.m_fader.Apply({static_cast<int16_t*>(samples), static_cast<size_t>(size) / sizeof(int16_t)});
        if (int const number = player.m_startedNumber; number != 0 && !Mix_PlayingMusic())
            player.m_endedNumber = number;
    }

    static int OnEvent(void* self, SDL_Event* event)
    {
        auto& player = *static_cast<Player*>(self);
        if (event->type != SDL_AUDIODEVICEREMOVED || event->adevice.iscapture || event->adevice.which == 0)
            return 0;
        std::scoped_lock const lock(player.m_mutex);
        player.m_isLost = true;
        player.m_hasNews.notify_all();
        return 0;
    }

    std::mutex m_mutex;
    std::condition_variable m_hasNews;
    Wish m_wish;
    bool m_isLost = false;
    bool m_hasEnded = false;

    std::atomic<int> m_startedNumber = 0;
    std::atomic<int> m_endedNumber = 0;
    Fader m_fader;

    // The rest belongs to the thread. The mixer reads from the clip for as long as the music exists.
    Wish m_playing;
    std::unique_ptr<Mix_Music, Free> m_music;
    double m_position = 0; // In the music, when the device was last closed.
    bool m_isOpen = false;
    bool m_isSilent = false;
    Clock::time_point m_patienceEnd;
};

SoundDevice::SoundDevice()
    : m_player(std::make_shared<Player>())
{
    std::thread([player = m_player] { player->Run(); }).detach();
}

SoundDevice::~SoundDevice()
{
    m_player->Update([](auto& wish) { wish.IsOver = true; });
    if (!m_player->WaitForEnd())
        Log::Warning("The sound server hangs, and is left behind");
}

void SoundDevice::Play(std::shared_ptr<AudioClip const> clip, bool loops)
{
    m_player->Update([&](auto& wish) { wish = {std::move(clip), loops, wish.IsPaused, wish.Number + 1}; });
}

void SoundDevice::SetPaused(bool isPaused)
{
    m_player->Update([&](auto& wish) { wish.IsPaused = isPaused; });
}

bool SoundDevice::IsPlaying() const
{
    return m_player->IsPlaying();
}

}
