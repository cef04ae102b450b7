/*
 * Plays short scripts to their end and checks the closing scene: when it is visible, how its
 * countdown runs and what ends the playback. PlayToTheEnd leaves the scene open and returns the
 * unfinished playback. The countdown lasts three seconds and advances only in auto play, on the
 * player's clock; in manual reading a tap ends the scene. The view outlives a playback, so several
 * tests check that nothing of an earlier showing remains.
 */
#include "engine/controls/Slider.h"
#include "engine/text/Text.h"
#include "player/ending/EpisodeLastCommandManager.h"
#include "player/ending/EpisodeLastSceneCommand.h"
#include "player/ending/EpisodeLastSceneView.h"
#include "tests/engine/support/Frames.h"
#include "tests/player/support/PlainStage.h"
#include "tests/player/support/ShippedLooks.h"

#include <gtest/gtest.h>

namespace Plumvine::Episode
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;

namespace
{

class EpisodeLastSceneTest : public testing::Test
{
protected:
    // Also checks on each call that the scene is hidden while the narration is up and visible
    // after the tap, which a second playback in the same test relies on.
    Task<> PlayToTheEnd()
    {
        auto play = stage.Play({Narration("The end.")}, {.IsCompleted = true});
        view = stage.Get<IEpisodeLastSceneManager>()->Get();
        stage.RunToWait();
        EXPECT_FALSE(CanBeSeen(view->Node()));
        stage.Tap();
        EXPECT_EQ(stage.Player->CurrentCommand()->As<EpisodeLastSceneCommand>()->SceneView(), view);
        EXPECT_TRUE(CanBeSeen(view->Node()));
        return play;
    }

    // Relies on the counter being the last text in the view's tree.
    std::string Count() const { return view->Node().FindAllDown<Text>().back()->GetText(); }
    Slider& Bar() const { return *view->Node().FindDown<Slider>(); }

    PlainStage stage;
    Ref<EpisodeLastSceneView> view;
};

}

TEST_F(EpisodeLastSceneTest, StaysUntilTheReaderTaps)
{
    auto const play = PlayToTheEnd();
    EXPECT_EQ(Count(), "");
    EXPECT_FALSE(stage.Printer(PlainStage::narrationBox).IsVisible());
    view->SetupUI("Title", "Notice", "{0} s");
    // Longer than the countdown, yet the counter stays at its start, because auto play is off.
    StepSeconds(5);
    EXPECT_EQ(Count(), "3 s");
    EXPECT_FALSE(play.IsDone());

    stage.Tap();
    StepFrames();
    EXPECT_EQ(play.Status(), TaskStatus::Succeeded);
}

TEST_F(EpisodeLastSceneTest, CountsThreeSecondsOfThePlayersClockFromEachStartOfAutoPlay)
{
    auto const play = PlayToTheEnd();
    view->SetupUI("Title", "Notice", "{0} s");
    stage.Player->SetAutoPlay(true);
    StepSeconds(1.5);
    stage.Player->SetAutoPlay(false);
    StepSeconds(3);
    // 1.5 of 3 seconds are left, shown rounded up as 2, and the bar stands at one half. The 3
    // seconds stepped in manual reading do not count.
    EXPECT_EQ(Count(), "2 s");
    EXPECT_NEAR(Bar().Value(), 0.5f, 0.02f);

    stage.Player->SetAutoPlay(true);
    stage.Clock->Pause();
    StepSeconds(4);
    stage.Clock->Resume();
    // Auto play has restarted the count at 3, and the paused 4 seconds added nothing. Steps of
    // 0.95 leave 2.05, 1.1 and 0.15 seconds, rounded up to 3, 2 and 1; the last 0.25 passes the
    // end, and the counter never shows 0.
    for (auto const* const expected : {"3 s", "2 s", "1 s"})
    {
        StepSeconds(0.95);
        EXPECT_EQ(Count(), expected);
    }
    EXPECT_FALSE(play.IsDone());
    StepSeconds(0.25);
    EXPECT_EQ(play.Status(), TaskStatus::Succeeded);
    EXPECT_EQ(Count(), "1 s");
}

TEST_F(EpisodeLastSceneTest, CountsVisiblyOnlyInAutoPlayAndWithABarInFullScreen)
{
    auto const play = PlayToTheEnd();
    for (auto const& [isFullScreen, autoPlay] : {std::pair{false, true}, {true, true}, {true, false}})
    {
        stage.Player->SetFullScreenMode(isFullScreen);
        stage.Player->SetAutoPlay(autoPlay);
        EXPECT_EQ(CanBeSeen(Bar().Node()), isFullScreen && autoPlay);
        EXPECT_EQ(CanBeSeen(view->Node().FindAllDown<Text>().back()->Node()), autoPlay);
    }
}

TEST_F(EpisodeLastSceneTest, ItsCountdownEndsWithASeekAndDoesNotCarryOver)
{
    auto const play = PlayToTheEnd();
    stage.Player->SetAutoPlay(true);
    StepSeconds(1.5);
    stage.Player->SetAutoPlay(false);
    stage.Player->ResetCommandPosition(0);
    stage.Advance();
    EXPECT_FALSE(CanBeSeen(view->Node()));

    auto const atSeek = Bar().Value();
    stage.Player->SetAutoPlay(true);
    StepSeconds(0.5);
    stage.Player->SetAutoPlay(false);
    // Compared exactly, since a countdown still running after the seek would have moved the bar.
    EXPECT_EQ(Bar().Value(), atSeek);

    stage.Tap();
    StepSeconds(4);
    EXPECT_TRUE(CanBeSeen(view->Node()));
    // Coming back to the scene starts from zero, and 4 seconds of manual reading do not end it.
    EXPECT_EQ(Bar().Value(), 0);
    EXPECT_FALSE(play.IsDone());
}

TEST_F(EpisodeLastSceneTest, TheNextPlaybackStartsWithoutItAndBringsItBack)
{
    auto const first = PlayToTheEnd();
    stage.Tap();
    StepFrames();
    auto const second = PlayToTheEnd();
    stage.Player->SetAutoPlay(true);
    StepSeconds(1.5);
    EXPECT_NEAR(Bar().Value(), 0.5f, 0.02f);
}

TEST_F(EpisodeLastSceneTest, ShowsForAPlaybackThatGetsThereWhileTheFormerOneIsEnding)
{
    auto const first = PlayToTheEnd();
    // This playback reaches its closing scene while the first is still finishing; the end of the
    // first must not hide the view they share.
    auto const second = stage.Play({BackgroundEpisodeScript{}}, {.IsCompleted = true});
    StepFrames(3);
    EXPECT_FALSE(second.IsDone());
    EXPECT_TRUE(CanBeSeen(view->Node()));
}

TEST_F(EpisodeLastSceneTest, IsLeftOutWithoutLinesAndWhenAWantedTitleFindsNoBackground)
{
    EXPECT_EQ(stage.Play({}, {.IsCompleted = true}).Status(), TaskStatus::Succeeded);

    // A title is wanted but the script has no background, so the closing scene is skipped and the
    // single tap ends the playback.
    auto const play = stage.Play({Narration("One.")}, {.ShowTitle = true, .IsCompleted = true});
    stage.RunToWait();
    stage.Tap();
    EXPECT_EQ(play.Status(), TaskStatus::Succeeded);
}

}
