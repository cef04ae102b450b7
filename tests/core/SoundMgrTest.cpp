/*
 * Takes one player through pausing, replacing and stopping its music.
 */
#include "core/SoundMgr.h"

#include "tests/engine/support/Tones.h"

#include <gtest/gtest.h>

#include <thread>

namespace Corvelle
{

TEST(SoundMgr, APauseNeverOutlastsItsClip)
{
    auto const player = Make<SoundMgr>();
    auto const clip = Testing::Tone(1, 0.01);

    // Nothing plays yet, so this pause must not hold back the clip started next.
    player->PauseBGM(true);
    player->PlayBGM(clip);
    EXPECT_TRUE(player->Source().IsPlaying());

    player->PauseBGM(true);
    // Pauses do not add up: one resume undoes both.
    player->PauseBGM(true);
    EXPECT_FALSE(player->Source().IsPlaying());
    player->PauseBGM(false);
    EXPECT_TRUE(player->Source().IsPlaying());

    player->PauseBGM(true);
    // Playing null drops the paused clip, so the resume finds nothing to continue.
    player->PlayBGM(nullptr);
    player->PauseBGM(false);
    EXPECT_FALSE(player->Source().IsPlaying());

    // The sound thread lets go of it a moment later.
    for (auto patience = 10'000; clip.use_count() > 1 && patience > 0; --patience)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_EQ(clip.use_count(), 1);
}

}
