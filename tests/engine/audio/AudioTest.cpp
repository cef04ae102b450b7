#include "engine/assets/AssetHandle.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
#include "engine/platform/Platform.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Tones.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gmock/gmock.h>

#include <atomic>

namespace Trellis
{

namespace
{

using namespace Testing;

// The level of the next buffer that goes to the device.
int Heard()
{
    constexpr int nothingYet = INT16_MAX + 1;
    std::atomic<int> level = nothingYet;
    Mix_SetPostMix(
        [](void* target, Uint8* samples, int) { *static_cast<std::atomic<int>*>(target) = *reinterpret_cast<int16_t*>(samples); }, &level);
    for (int tries = 0; level == nothingYet && tries < 2000; ++tries)
        SDL_Delay(5);
    Mix_SetPostMix(nullptr, nullptr);
    return level;
}

}

TEST(Audio, MusicLoopsPausesAndEndsWithItsSource)
{
    auto source = Make<AudioSource>();
    source->Play(Tone(100, 0.01), {.Loop = true});
    EXPECT_EQ(Heard(), 100);

    source->SetPaused(true);
    Platform::Get().SetPaused(true);
    Platform::Get().SetPaused(false);
    EXPECT_EQ(Heard(), 0);
    source->SetPaused(false);
    EXPECT_EQ(Heard(), 100);
    Platform::Get().SetPaused(true);
    EXPECT_EQ(Heard(), 0);
    Platform::Get().SetPaused(false);

    EXPECT_EQ(Heard(), 100);
    source.Reset();
    EXPECT_EQ(Heard(), 0);
}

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
    EXPECT_EQ(Heard(), 100);

    StepSeconds(0.2);
    EXPECT_FALSE(older->IsPlaying());
    older->Stop();
    EXPECT_EQ(Heard(), 200);
}

TEST(Audio, WithoutADeviceAClipStillRunsToItsEnd)
{
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "none", SDL_HINT_OVERRIDE);
    auto const source = Make<AudioSource>();
    source->Play(Tone(100, 0.01), {.Loop = true});
    EXPECT_EQ(Heard(), 100);

    source->Play(Tone(100, 0.01));
    Heard();
    EXPECT_EQ(Heard(), 0);
    EXPECT_FALSE(source->IsPlaying());
}

TEST(Audio, MusicOfTheContentLoadsByItsKeyAndPlaysOnAfterItsRelease)
{
    auto handle = AssetHandle::Load<AudioClip>("Music/daily");
    Await(handle.WaitAsync());
    auto const source = Make<AudioSource>();
    source->Play(handle.Result<AudioClip>());
    handle.Release();
    ASSERT_TRUE(source->IsPlaying());

    int buffers = 0;
    while (Heard() == 0 && buffers < 100)
        ++buffers;
    EXPECT_LT(buffers, 100);
}

TEST(Audio, ABrokenClipIsNamedInTheLog)
{
    LogCapture const log;
    auto const source = Make<AudioSource>();
    for (auto const* const content : {"", "OggS and nothing more of use"})
    {
        auto const clip = std::make_shared<AudioClip>(AudioClip{"Music/broken", ToBytes(content)});
        source->Play(clip);
        EXPECT_FALSE(source->IsPlaying());
    }
    EXPECT_THAT(log.Lines(), testing::AllOf(testing::SizeIs(2), testing::Each(testing::HasSubstr("Music/broken"))));
}

}
