/*
 * Plays a short script on a plain stage and checks what a background line does to the cover, the
 * visible backgrounds and characters, the music and the position of the player. Enter brings each
 * test to the moment when the line at index 2 begins; from there frames are stepped or the screen
 * is tapped, and position 3 means that the closing narration has been reached.
 */
#include "player/commands/BackgroundCommand.h"

#include "player/stage/BackgroundManager.h"
#include "player/stage/CharacterManager.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Pixels.h"
#include "tests/player/support/PlainStage.h"

#include <gmock/gmock.h>

namespace Plumvine::Episode
{
namespace
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class BackgroundCommandTest : public testing::Test, public PlainStage
{
protected:
    // Ann has spoken in the red room when the line begins.
    void Enter(BackgroundEpisodeScript const& line)
    {
        // Indices in this script: 0 is the red room, 1 is Ann's line, 2 is the line under test and
        // 3 the narration. The player waits at 1 until the tap.
        Trellis::Run(Play({BackgroundEpisodeScript{.Id = redRoom, .BgmId = dayMusic, .Transition = true},
            Says(ann, CharacterPosition::Left), line, Narration("…")}));
        EXPECT_EQ(Player->Position(), 1) << "the first line never fades";
        RunToWait();
        Tap();
    }

    float Cover() const { return Get<IBackgroundManager>()->TransitionLayer()->Alpha(); }

    std::vector<int64_t> VisibleBackgrounds() const
    {
        std::vector<int64_t> ids;
        for (auto const& background : Get<IBackgroundManager>()->All())
        {
            if (background->IsVisible())
                ids.push_back(background->Metadata().Id);
        }
        return ids;
    }
};

TEST_F(BackgroundCommandTest, ChangesTheSceneWhileTheScreenIsBlack)
{
    Enter({.Id = blueRoom, .BgmId = nightMusic, .Transition = true});
    EXPECT_THAT(Music(), HasSubstr("night"));
    // Counted from the tap, the cover is at two thirds after 18 frames and the old scene still
    // stands; by frame 30 it is opaque and the scene has been swapped behind it. The line still
    // runs at frame 58 and is over by 63.
    StepFrames(18);
    EXPECT_NEAR(Cover(), 2.f / 3, 0.01f);
    EXPECT_THAT(VisibleBackgrounds(), ElementsAre(redRoom));
    EXPECT_THAT(VisibleCharacters(), ElementsAre(ann));

    StepFrames(12);
    EXPECT_EQ(Cover(), 1);
    EXPECT_THAT(VisibleBackgrounds(), ElementsAre(blueRoom));
    EXPECT_THAT(VisibleCharacters(), IsEmpty());
    EXPECT_FALSE(Printer(dialogueBox).IsVisible());

    StepFrames(28);
    EXPECT_EQ(Player->Position(), 2);
    StepFrames(5);
    EXPECT_EQ(Cover(), 0);
    EXPECT_EQ(Player->Position(), 3);
}

TEST_F(BackgroundCommandTest, ATapFinishesTheFade)
{
    Enter({.Id = blueRoom, .Transition = true});
    StepFrames(5);
    Tap();
    StepFrames();
    EXPECT_EQ(Cover(), 0);
    EXPECT_THAT(VisibleBackgrounds(), ElementsAre(blueRoom));
    EXPECT_EQ(Player->Position(), 3);
}

TEST_F(BackgroundCommandTest, TheSameBackgroundDoesNotFadeButStillClearsAndSilences)
{
    Enter({.Id = redRoom, .BgmId = silence, .Transition = true});
    // No frames were stepped, so the line ended without any fade.
    EXPECT_EQ(Player->Position(), 3);
    EXPECT_EQ(Music(), "");
    EXPECT_THAT(VisibleCharacters(), IsEmpty());
}

TEST_F(BackgroundCommandTest, KeptCharactersKeepTheirTint)
{
    Enter({.Id = blueRoom, .KeepCharacter = true});
    EXPECT_THAT(VisibleCharacters(), ElementsAre(ann));
    EXPECT_EQ(Get<ICharacterManager>()->VisualOf(ann)->TintColor(), Color::White());
    // The new room already sets the colour for dimming, but Ann, who spoke last, stays white until
    // another line changes her.
    EXPECT_EQ(Get<ICharacterManager>()->ColorToDeactive(), blue);
}

}
}
