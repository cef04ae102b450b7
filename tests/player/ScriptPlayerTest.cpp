#include "player/ScriptPlayer.h"

#include "player/commands/WaitInputCommand.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/IllustrationManager.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/player/support/PlainStage.h"

#include <gmock/gmock.h>

#include <cmath>

namespace Plumvine::Episode
{
namespace
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using enum CharacterPosition;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Scene = BackgroundEpisodeScript;

class ScriptPlayerTest : public testing::Test, public PlainStage
{
protected:
    static std::vector<IEpisodeScript> TenLines()
    {
        return {Scene{.Id = redRoom, .BgmId = dayMusic}, Says(ann, Left, "1"), Says(ben, Right, "2"), Says(ann, Left, "3"),
            Says(cid, Center, "4"), Scene{.Id = blueRoom, .BgmId = nightMusic, .Transition = true}, Says(dot, Left, "6"), Picture(1),
            Says(ben, Right, "8"), Says(ben, Right, "9")};
    }

    void Seek(float rate) const
    {
        Player->ResetCommandPosition(rate);
        Tap();
    }

    int64_t CurrentBackground() const { return Get<IBackgroundManager>()->Current()->Metadata().Id; }
    std::vector<std::string> const& Spoken() const { return Printer(dialogueBox).Typed; }

    int FramesUntilLine(int position) const
    {
        auto frames = 0;
        for (; Player->Position() != position && frames < 200; ++frames)
            StepFrames();
        return frames;
    }
};

TEST_F(ScriptPlayerTest, PlaysEveryKindOfLineTapByTap)
{
    LogCapture const log;
    EXPECT_EQ(Player->OrderID(), IScriptPlayer::noLine);
    auto play
        = Play({Scene{.Id = redRoom, .BgmId = dayMusic}, Says(ann, Left, "Hi."), Picture(1), Narration("Later."), Says(ben, Left, " ")});
    auto const picture = Get<IIllustrationManager>()->Get({ImageSourceType::Template, 1});

    RunToWait();
    StepSeconds(5);
    EXPECT_EQ(std::tuple(Player->Position(), Player->OrderID(), Player->ScriptID()), std::tuple(1, 1, 101));
    EXPECT_EQ(Player->Progress().Value(), (PlayProgress{6, 20}));
    EXPECT_THAT(Spoken(), ElementsAre("Hi."));
    EXPECT_EQ(Printer(dialogueBox).GetText(), "Ann");
    EXPECT_TRUE(Printer(dialogueBox).IsVisible());

    Advance();
    EXPECT_TRUE(picture->IsVisible());
    EXPECT_FALSE(Printer(dialogueBox).IsVisible());
    EXPECT_THAT(VisibleCharacters(), IsEmpty());

    Advance();
    EXPECT_FALSE(picture->IsVisible());
    EXPECT_TRUE(Printer(narrationBox).IsVisible());

    Advance();
    EXPECT_THAT(VisibleCharacters(), ElementsAre(ben));
    EXPECT_FALSE(Printer(dialogueBox).IsVisible() || Printer(narrationBox).IsVisible());

    Tap();
    EXPECT_EQ(play.Status(), TaskStatus::Succeeded);
    EXPECT_EQ(Player->Progress().Value(), (PlayProgress{1, 1}));
    EXPECT_THAT(log.Lines(), IsEmpty());
}

TEST_F(ScriptPlayerTest, ATapWhileTypingEndsOnlyTheTyping)
{
    auto const play = Play(TenLines());
    StepFrames(2);
    Tap();
    StepFrames();
    EXPECT_TRUE(Player->CurrentCommand()->As<WaitInputCommand>());
    StepSeconds(2);
    EXPECT_EQ(Player->Position(), 1);
    Tap();
    EXPECT_EQ(Player->Position(), 2);
}

TEST_F(ScriptPlayerTest, ReportsPreloadingThenProgress)
{
    std::vector<float> preloaded;
    std::vector<int> totals;
    Player->PreloadProgress().WithoutCurrent().Subscribe(Clock.Get(), [&](float share) { preloaded.push_back(share); });
    Player->Progress().WithoutCurrent().Subscribe(Clock.Get(), [&](PlayProgress progress) { totals.push_back(progress.Total); });
    Player->SetAutoPlay(true);

    Await(Play({Scene{.Id = redRoom}, Picture(1)}));
    EXPECT_THAT(preloaded, ElementsAre(0, 0, 0.5f, 1));
    EXPECT_THAT(totals, ElementsAre(2, 7, 7, 7, 7, 7, 7, 7, 1));
}

TEST_F(ScriptPlayerTest, AutoPlayWaitsOnThePlayersClock)
{
    auto const play = Play(std::vector<IEpisodeScript>(6, Narration("…")));
    RunToWait();
    Player->SetAutoPlay(true);
    Player->SetAutoPlayWaitTime(5);
    EXPECT_NEAR(FramesUntilLine(1), 30, 1);

    RunToWait();
    Clock->SetTimeScale(2);
    EXPECT_NEAR(FramesUntilLine(2), 15, 1);
    Clock->SetTimeScale(1);

    RunToWait();
    StepFrames(20);
    Clock->Pause();
    StepSeconds(3);
    Clock->Resume();
    EXPECT_NEAR(FramesUntilLine(3), 10, 1);

    RunToWait();
    StepFrames(20);
    Player->SetAutoPlay(false);
    StepSeconds(3);
    Player->SetAutoPlay(true);
    EXPECT_NEAR(FramesUntilLine(4), 30, 1);

    // The count of a wait that a tap ended must not shorten the next one.
    RunToWait();
    StepFrames(10);
    Advance();
    StepFrames(28);
    EXPECT_FALSE(play.IsDone());
    StepFrames(3);
    EXPECT_TRUE(play.IsDone());
}

TEST_F(ScriptPlayerTest, ALateStartRebuildsTheStageWithoutTypingOrFading)
{
    auto const play = Play(TenLines(), {.StartPosition = 7});
    EXPECT_EQ(Player->Position(), 7);
    EXPECT_EQ(CurrentBackground(), blueRoom);
    EXPECT_THAT(Music(), HasSubstr("night"));
    EXPECT_THAT(Spoken(), IsEmpty());
    EXPECT_TRUE(Player->CurrentCommand()->As<WaitInputCommand>());
}

TEST_F(ScriptPlayerTest, SeeksToTheLineAtAShare)
{
    struct Case
    {
        float Rate;
        int Line;
        int64_t Background;
        std::vector<int64_t> Characters;
    };
    auto const play = Play(TenLines());
    for (auto const& [rate, line, background, characters] : std::vector<Case>{
             {0.5f, 4, redRoom, {ben, ann, cid}},
             {1, 9, blueRoom, {ben}},
             {0.35f, 2, redRoom, {ann, ben}},
             {0.35f, 2, redRoom, {ann, ben}},
             {0.75f, 6, blueRoom, {dot}},
             {0.05f, 1, redRoom, {ann}},
         })
    {
        SCOPED_TRACE(rate);
        RunToWait();
        Printer(dialogueBox).Typed.clear();
        Seek(rate);
        EXPECT_EQ(Player->Position(), line);
        EXPECT_EQ(CurrentBackground(), background);
        EXPECT_THAT(Music(), HasSubstr(background == redRoom ? "daily" : "night"));
        EXPECT_EQ(VisibleCharacters(), characters);
        EXPECT_THAT(Spoken(), ElementsAre(std::to_string(line)));
    }
}

TEST_F(ScriptPlayerTest, ASeekBackStopsTheMusicOfTheSceneItLeaves)
{
    auto const play = Play({Narration("a"), Scene{.Id = redRoom, .BgmId = dayMusic}, Narration("b")}, {.StartPosition = 2});
    RunToWait();
    Seek(0);
    EXPECT_EQ(Music(), "");
}

TEST_F(ScriptPlayerTest, ASeekToNoLineChangesOnlyTheProgress)
{
    Player->ResetCommandPosition(0.5f);
    auto const play = Play(TenLines());
    for (auto const rate : {1.2f, -0.5f, 1e30f, NAN})
    {
        RunToWait();
        auto const before = Player->Position();
        Player->ResetCommandPosition(rate);
        EXPECT_EQ(Player->Progress().Value(), (PlayProgress{1, 1}));
        Tap();
        EXPECT_EQ(Player->Position(), before + 1);
    }
}

TEST_F(ScriptPlayerTest, ANewPlaybackInheritsNeitherTheFadeNorTheSeekOfTheFormer)
{
    auto const first = Play(TenLines(), {.StartPosition = 5});
    StepFrames(5);
    Player->ResetCommandPosition(1);

    auto const second = Play({Scene{.Id = redRoom}, Says(ann, Left)});
    StepSeconds(3);
    EXPECT_EQ(first.Status(), TaskStatus::Cancelled);
    EXPECT_FALSE(second.IsDone());
    EXPECT_THAT(VisibleCharacters(), ElementsAre(ann));
    EXPECT_TRUE(Get<IBackgroundManager>()->Get(redRoom)->IsVisible());
    EXPECT_FALSE(Get<IBackgroundManager>()->Get(blueRoom)->IsVisible());
}

TEST_F(ScriptPlayerTest, StopAndTheTokenEndItCancelled)
{
    auto const stopped = Play(TenLines(), {.StartPosition = 3});
    RunToWait();
    Player->Stop();
    EXPECT_EQ(stopped.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(Player->Position(), 0);
    EXPECT_EQ(Player->OrderID(), 3);

    CancellationTokenSource const source;
    auto const preloading = Player->PlayAsync({0, "", "", {Picture(2)}}, {}, source.Token());
    source.Cancel();
    EXPECT_EQ(preloading.Status(), TaskStatus::Cancelled);
}

TEST_F(ScriptPlayerTest, ACutScriptPlaysAsFarAsItGoes)
{
    EXPECT_EQ(Play({}, {.ShowTitle = true, .IsCompleted = true}).Status(), TaskStatus::Succeeded);

    auto const headless = Player->PlayAsync({0, "", "", {std::nullopt, Says(ann, Left), std::nullopt}}, {}, {});
    RunToWait();
    EXPECT_EQ(Player->Position(), 0);
    EXPECT_THAT(VisibleCharacters(), ElementsAre(ann));

    EXPECT_EQ(Play({Scene{.Id = redRoom}, Says(ann, Left)}, {.StartPosition = 40, .IsCompleted = true}).Status(), TaskStatus::Succeeded);
    EXPECT_EQ(Player->Position(), 1);
}

TEST_F(ScriptPlayerTest, GoesOnWithoutWhatALineNamesInVainAndLogsTheLine)
{
    struct Case
    {
        IEpisodeScript Line;
        std::string Error;
        bool Waits;
    };
    std::string const unknownId = "유효한 id 값이 아닙니다.(id: 77)";
    for (auto const& [line, error, waits] : std::vector<Case>{
             {Says(77, Left), "Id 값이 유효하지 않습니다.", false},
             {Scene{.Id = 77, .BgmId = nightMusic}, unknownId, false},
             {Scene{.Id = redRoom, .BgmId = 77}, unknownId, false},
             {Scene{.Id = redRoom, .BgmId = dayMusic, .EffectId = 77}, unknownId, false},
             {NarrationEpisodeScript{.TextPrinterId = 77, .Text = "x"}, unknownId, true},
             {Picture(77), unknownId, true},
         })
    {
        LogCapture const log;
        auto play = Play({Scene{.Id = redRoom, .BgmId = dayMusic}, line, Narration("On.")});
        Settle();
        RunToWait();
        EXPECT_THAT(log.Lines(), ElementsAre(error, HasSubstr("Line 1 (script id 101, order id 1)")));
        EXPECT_EQ(Player->Position(), waits ? 1 : 2);
        EXPECT_THAT(Music(), HasSubstr("daily"));
        if (waits)
            Advance();
        Tap();
        EXPECT_EQ(play.Status(), TaskStatus::Succeeded);
    }
}

}
}
