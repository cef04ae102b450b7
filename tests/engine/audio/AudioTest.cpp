/*
 * Plays tones of a constant level and listens to the mixed samples just before they go to the
 * device. NextBuffer takes one buffer from the audio thread, and Hears asks for buffers until one
 * holds nothing but the expected level. Drivers are chosen by an SDL hint, so that the tests can
 * play without a device, change devices and face a sound server that hangs. Waiting is done in
 * real time by Soon, while delays within the engine advance by stepped frames.
 */
#include "engine/assets/AssetHandle.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/base/Shutdown.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Paths.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Tones.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gmock/gmock.h>

#include <atomic>
#include <poll.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

namespace Trellis
{

namespace
{

using namespace Testing;

// The samples of the next buffer that goes to the device.
std::vector<int16_t> NextBuffer()
{
    // Shared with the audio thread. IsFull is set after the samples are written and is atomic, so
    // whoever sees it true also sees all of them; later buffers are then left alone.
    struct Buffer
    {
        std::vector<int16_t> Samples;
        std::atomic<bool> IsFull = false;
    } buffer;
    Mix_SetPostMix(
        [](void* target, Uint8* samples, int size)
        {
            if (auto& next = *static_cast<Buffer*>(target); !next.IsFull)
            {
                auto const* const first = reinterpret_cast<int16_t*>(samples);
                // The size is in bytes, and a sample has two.
                next.Samples.assign(first, first + size / 2);
                next.IsFull = true;
            }
        },
        &buffer);
    // Gives up after 2000 waits of 5 ms, about 10 seconds, and then returns an empty vector.
    for (int tries = 0; !buffer.IsFull && tries < 2000; ++tries)
        SDL_Delay(5);
    // The callback points to a local variable, so it has to be taken away before the function
    // returns.
    Mix_SetPostMix(nullptr, nullptr);
    return buffer.Samples;
}

// The device works on a thread of its own.
template<class Condition>
bool Soon(Condition condition)
{
    for (int tries = 0; tries < 2000; ++tries)
    {
        if (condition())
            return true;
        SDL_Delay(5);
    }
    return false;
}

// Every sample has to match, so a gap between two rounds of a loop or a rest of a fade spoils the
// buffer, and the next one is tried.
bool Hears(int level)
{
    return Soon([=] { return std::ranges::all_of(NextBuffer(), [=](int sample) { return sample == level; }); });
}

// The override priority lets the hint win over a driver set in the environment.
void UseDriver(char const* name)
{
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, name, SDL_HINT_OVERRIDE);
}

// Takes connections and never answers.
class HungSoundServer
{
public:
    HungSoundServer()
    {
        sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
        auto const path = (Paths::Data() += "sound").string();
        // One byte less than the array holds, so that the zero at its end stays.
        path.copy(address.sun_path, sizeof(address.sun_path) - 1);
        if (bind(m_socket, reinterpret_cast<sockaddr*>(&address), sizeof(address)) != 0 || listen(m_socket, 8) != 0)
            throw std::runtime_error("there is no socket for the sound server");
        setenv("PULSE_SERVER", ("unix:" + path).c_str(), 1);
        UseDriver("pulseaudio");
    }

    HungSoundServer(HungSoundServer const&) = delete;
    HungSoundServer& operator=(HungSoundServer const&) = delete;

    ~HungSoundServer()
    {
        SDL_ResetHint(SDL_HINT_AUDIODRIVER);
        close(m_socket);
    }

    // Nobody accepts, so a client stays in the queue of the listening socket and makes it
    // readable. The timeout of 0 makes this a look and not a wait.
    bool HasClient() const
    {
        pollfd client{.fd = m_socket, .events = POLLIN, .revents = 0};
        return poll(&client, 1, 0) == 1;
    }

private:
    int m_socket = socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0);
};

}

TEST(Audio, MusicLoopsPausesAndEndsWithItsSource)
{
    auto source = Make<AudioSource>();
    source->Play(Tone(100, 0.01), {.Loop = true});
    EXPECT_TRUE(Hears(100));

    // A pause of the source and one of the platform are separate: when the platform goes on, a
    // source that was paused by itself has to stay silent.
    source->SetPaused(true);
    Platform::Get().SetPaused(true);
    Platform::Get().SetPaused(false);
    EXPECT_TRUE(Hears(0));
    source->SetPaused(false);
    EXPECT_TRUE(Hears(100));
    Platform::Get().SetPaused(true);
    EXPECT_TRUE(Hears(0));
    Platform::Get().SetPaused(false);

    EXPECT_TRUE(Hears(100));
    source.Reset();
    EXPECT_TRUE(Hears(0));
}

// Two seconds pass during the pause and do not count. After it 0.9 seconds are short of the delay
// of 1, so the older tone is still heard; 0.2 more make 1.1 and the newer takes over. Stopping the
// older one then must leave the newer playing.
TEST(Audio, ADelayStandsDuringAPauseAndAnOlderSourceCannotStopANewer)
{
    auto const older = Make<AudioSource>();
    auto const newer = Make<AudioSource>();
    older->Play(Tone(100, 0.01), {.Loop = true});
    newer->Play(Tone(200, 0.01), {.Loop = true, .Delay = 1});

    newer->SetPaused(true);
    StepSeconds(2);
    newer->SetPaused(false);
    StepSeconds(0.9);
    EXPECT_TRUE(Hears(100));

    StepSeconds(0.2);
    EXPECT_FALSE(older->IsPlaying());
    older->Stop();
    EXPECT_TRUE(Hears(200));
}

// No driver has the name "none", so opening a device fails. The clip has to run on all the same,
// or whoever waits for its end would wait forever.
TEST(Audio, WithoutADeviceAClipStillRunsToItsEnd)
{
    UseDriver("none");
    auto const source = Make<AudioSource>();
    source->Play(Tone(100, 0.01), {.Loop = true});
    EXPECT_TRUE(Hears(100));

    source->Play(Tone(100, 0.01));
    EXPECT_TRUE(Soon([&] { return !source->IsPlaying(); }));
    EXPECT_TRUE(Hears(0));
}

TEST(Audio, TheNextMusicFindsADeviceThatCameLaterAndMusicFollowsWhenItGoes)
{
    auto const uses = [](std::string_view driver)
    {
        return Soon(
            [=]
            {
                // This is null while no driver is in use, as between two devices.
                auto const* const current = SDL_GetCurrentAudioDriver();
                return current && current == driver;
            });
    };
    auto const output = Paths::Data() += "sound";
    setenv("SDL_DISKAUDIOFILE", output.c_str(), 1);
    auto const source = Make<AudioSource>();
    UseDriver("none");
    source->Play(Tone(100, 0.01), {.Loop = true});
    EXPECT_TRUE(uses("dummy"));
    // Falling back to the dummy driver must not leave its name in the hint, or the next music
    // would never try the chosen driver again.
    EXPECT_TRUE(Soon([] { return SDL_GetHint(SDL_HINT_AUDIODRIVER) == std::string_view("none"); })) << "the choice stands again";

    UseDriver("disk");
    source->Play(Tone(100, 0.01), {.Loop = true});
    EXPECT_TRUE(uses("disk"));
    EXPECT_TRUE(Hears(100));

    // Here no new Play follows: the removal alone has to move the music that is playing to another
    // device.
    UseDriver("dummy");
    SDL_Event gone{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = 2}};
    SDL_PushEvent(&gone);
    EXPECT_TRUE(uses("dummy"));
    EXPECT_TRUE(Hears(100));
}

TEST(Audio, ASoundServerThatHangsHoldsUpNeitherTheAppNorItsEnd)
{
    HungSoundServer const server;
    LogCapture const log;
    auto source = Make<AudioSource>();
    source->Play(Tone(100, 0.01), {.Loop = true});
    // Only once a client is connected is the opening of the device truly stuck. Play has returned
    // by then, so it cannot be the one that waits.
    ASSERT_TRUE(Soon([&] { return server.HasClient(); }));
    EXPECT_TRUE(source->IsPlaying());
    source.Reset();
    Shutdown();
    EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr("hangs")));
}

// A fade from 10000 to 0 in steps below 20 takes at least 527 samples, while a sudden stop would
// be one step of 10000.
TEST(Audio, MusicFadesInsteadOfEndingWithAClick)
{
    struct Ear
    {
        // Starts at the level of the tone, so that the first sample heard does not count as a
        // step.
        int Last = 10'000;
        int WidestStep = 0;
        std::atomic<bool> HearsNothing = false;
    } ear;
    auto const source = Make<AudioSource>();
    source->Play(Tone(10'000, 0.01), {.Loop = true});
    ASSERT_TRUE(Hears(10'000));

    Mix_SetPostMix(
        [](void* target, Uint8* samples, int size)
        {
            auto& ear = *static_cast<Ear*>(target);
            for (int const sample : std::span(reinterpret_cast<int16_t*>(samples), static_cast<size_t>(size) / 2))
                ear.WidestStep = std::max(ear.WidestStep, std::abs(std::exchange(ear.Last, sample) - sample));
            ear.HearsNothing = ear.Last == 0;
        },
        &ear);
    source->Stop();
    EXPECT_TRUE(Soon([&] { return ear.HearsNothing.load(); }));
    // WidestStep is a plain int written by the audio thread, so it is read only after the callback
    // is gone.
    Mix_SetPostMix(nullptr, nullptr);
    EXPECT_LT(ear.WidestStep, 20);
}

TEST(Audio, MusicOfTheContentLoadsByItsKeyAndPlaysOnAfterItsRelease)
{
    auto handle = AssetHandle::Load<AudioClip>("Music/daily");
    Await(handle.WaitAsync());
    auto const source = Make<AudioSource>();
    // The source has to keep the clip alive by itself, as the handle is released while it plays.
    source->Play(handle.Result<AudioClip>());
    handle.Release();
    ASSERT_TRUE(source->IsPlaying());

    EXPECT_TRUE(Soon([] { return NextBuffer().front() != 0; }));
}

TEST(Audio, ABrokenClipIsNamedInTheLog)
{
    LogCapture const log;
    auto const source = Make<AudioSource>();
    // One clip is empty, the other begins like an Ogg file but has no pages. Each has to end its
    // playing and add one line to the log.
    for (auto const* const content : {"", "OggS and nothing more of use"})
    {
        auto const clip = std::make_shared<AudioClip>(AudioClip{"Music/broken", ToBytes(content)});
        source->Play(clip);
        EXPECT_TRUE(Soon([&] { return !source->IsPlaying(); }));
    }
    EXPECT_THAT(log.Lines(), testing::AllOf(testing::SizeIs(2), testing::Each(testing::HasSubstr("Music/broken"))));
}

}
