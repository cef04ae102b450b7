#include "engine/controls/Button.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Image.h"
#include "engine/platform/Platform.h"
#include "player/Engine.h"
#include "player/IScriptPlayer.h"
#include "player/clocks/TimeProvider.h"
#include "player/printers/TextPrinterManager.h"
#include "tests/engine/support/Touch.h"
#include "tests/screens/reading/PlayerFixture.h"

namespace Plumvine::Screens
{

namespace
{

using enum EpisodePlayerViewState;

class PlayerView : public PlayerFixture
{
protected:
    Vec2 OnTrack(float share) const
    {
        auto const track = Shown("Track").WorldRect();
        return {track.X + track.Width * share, track.Center().Y};
    }

    void EnterFullScreen() const
    {
        Await(m_view->SetScreenModeAsync(true));
        StepFrames();
    }

    std::string Percentage() const { return TextsIn(Shown("percentageText")).at(0); }
    bool IsMenuOpen() const { return m_view->Node().Child("playerArea/menu/menuWidget")->IsActive(); }
    bool HasGround() const { return m_service->SceneCanvas().Node().Child("DefaultBack")->Find<Image>()->IsEnabled(); }
    static Engine& StageEngine() { return *Stage().Find<Engine>(); }
};

TEST_F(PlayerView, PlaysByTapsToTheEndAndThenAgainOnTheSameStage)
{
    EXPECT_EQ(m_view->State(), Created);
    EXPECT_EQ(m_view->CurrentScriptID(), IScriptPlayer::noLine);
    m_view->SetTitle("Part one");

    auto play = PlayNarration(2);
    EXPECT_EQ(m_view->State(), Playing);
    EXPECT_EQ(m_view->Title(), "Part one");
    EXPECT_FALSE(m_view->IsLastCommand());
    EXPECT_EQ(Percentage(), "50%");

    Tap(Shown("Stage"));
    StepFrames();
    RunToWait();
    EXPECT_THAT(TextsIn(Stage()), ElementsAre("line 1"));
    EXPECT_EQ(m_view->CurrentScriptID(), 101);
    EXPECT_TRUE(m_view->IsLastCommand());

    Tap(Shown("Stage"));
    Await(std::move(play));
    EXPECT_EQ(m_view->State(), Finished);
    EXPECT_EQ(Percentage(), "100%");

    auto const again = Script({NarrationEpisodeScript{.TextPrinterId = 101, .Text = "again"}});
    auto const replaced = m_view->StartPlayAsyncInternal(again, 0, std::nullopt, {});
    StepFrames();
    auto const replay = m_view->StartPlayAsyncInternal(again, 0, std::nullopt, {});
    StepSeconds(1);
    EXPECT_EQ(replaced.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(m_view->State(), Playing);
    EXPECT_THAT(TextsIn(Stage()), ElementsAre("again"));
}

TEST_F(PlayerView, BeginsAtTheLineThatItIsGiven)
{
    auto const line = [](std::string text) { return NarrationEpisodeScript{.TextPrinterId = 101, .Text = std::move(text)}; };
    auto const play = m_view->PlayAsync(Registries(), Script({line("read"), line("next"), line("last")}), 1, std::nullopt, {});
    RunToWait();
    EXPECT_THAT(TextsIn(Stage()), ElementsAre("next"));
    EXPECT_EQ(m_view->CurrentScriptID(), 101);
}

TEST_F(PlayerView, TellsWhereACancellationMetIt)
{
    EXPECT_EQ(m_view->PlayAsync(Registries(), {}, 0, std::nullopt, CancellationToken::Cancelled()).Status(), TaskStatus::Cancelled);
    EXPECT_EQ(m_view->State(), Created);

    CancellationTokenSource const source;
    auto const play = PlayNarration(2, source.Token());
    source.Cancel();
    StepFrames(2);
    EXPECT_EQ(play.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(m_view->State(), Cancelled);
}

TEST_F(PlayerView, AHiddenViewHidesItsStage)
{
    auto const play = PlayNarration(1);
    m_view->Hide();
    EXPECT_THAT(TextsIn(Stage()), IsEmpty());
    m_view->Show();
    EXPECT_THAT(TextsIn(Stage()), ElementsAre("line 0"));
}

TEST_F(PlayerView, WithoutACameraItSaysSoAndStillSwitchesItsMode)
{
    LogCapture const log;
    auto const play = PlayNarration(1);
    Camera::Main()->Node().Destroy();
    EnterFullScreen();
    EXPECT_THAT(log.Lines(), Contains("플레이어를 그리기 위한 카메라가 설정되어 있지 않습니다."));
    EXPECT_TRUE(Platform::Get().IsFullScreen());
}

TEST_F(PlayerView, SeeksWhenTheSliderIsReleasedSomewhereElse)
{
    auto play = PlayNarration(10);
    m_view->IsPaused().Set(true);
    TapAt(OnTrack(0.85f));
    StepSeconds(1);
    EXPECT_FALSE(m_view->IsPaused().Value());
    EXPECT_THAT(TextsIn(Stage()), ElementsAre("line 7"));

    Tap(Shown("handle"));
    StepSeconds(1);
    EXPECT_EQ(m_view->CurrentOrderID(), 7);

    // The same place twice, with reading in between.
    for (auto round = 0; round < 2; ++round)
    {
        TapAt(OnTrack(-0.01f));
        StepSeconds(1);
        EXPECT_THAT(TextsIn(Stage()), ElementsAre("line 0"));
        Advance();
    }

    TapAt(OnTrack(1.01f));
    StepSeconds(1);
    m_view->Continue();
    Await(std::move(play));
    TapAt(OnTrack(0.3f));
    EXPECT_EQ(Percentage(), "100%");
    EXPECT_EQ(m_view->State(), Finished);
}

TEST_F(PlayerView, AHeldSliderStaysUnderTheFingerWhileTheEpisodeGoesOn)
{
    auto const play = PlayNarration(10);
    m_view->AutoPlay().Set(true);
    PressAt(OnTrack(0.905f));
    StepUntil([&] { return m_view->CurrentOrderID() == 2; });
    EXPECT_EQ(Percentage(), "90%");
    ReleasePointer();
    StepFrames(3);
    EXPECT_EQ(m_view->CurrentOrderID(), 8);
}

TEST_F(PlayerView, GoingToTheBackgroundPausesUntilTheReaderResumes)
{
    auto const play = PlayNarration(3);
    m_view->AutoPlay().Set(true);
    Platform::Get().SetPaused(true);
    Platform::Get().SetPaused(false);
    m_view->Continue();
    StepSeconds(3);
    EXPECT_EQ(m_view->CurrentOrderID(), 0);

    Tap(Shown("resumeButton"));
    StepSeconds(1.2);
    EXPECT_EQ(m_view->CurrentOrderID(), 1);
}

TEST_F(PlayerView, TheSpeedButtonCyclesTheClock)
{
    auto const play = PlayNarration(1);
    EnterFullScreen();
    for (auto const& [label, scale] : {std::pair("1.5", 1.5f), {"2.0", 2.0f}, {"0.5", 0.5f}, {"1.0", 1.0f}})
    {
        Tap(Shown("speedItem"));
        EXPECT_THAT(TextsIn(Shown("speedItem")), ElementsAre(label));
        EXPECT_EQ(StageEngine().DefaultClock()->TimeScale(), scale);
    }
}

TEST_F(PlayerView, TheMenuGetsOutOfTheWayOnlyInAutoPlay)
{
    EnterFullScreen();
    StepSeconds(3);
    Tap(Shown("autoPlayToggle"));
    EXPECT_TRUE(m_view->AutoPlay().Value());
    EXPECT_FALSE(IsMenuOpen());

    Tap(Shown("subMenuToggle"));
    StepSeconds(1.8);
    EXPECT_TRUE(IsMenuOpen());
    StepSeconds(0.4);
    EXPECT_FALSE(IsMenuOpen());

    Tap(Shown("subMenuToggle"));
    Tap(Shown("autoPlayToggle"));
    StepSeconds(3);
    EXPECT_TRUE(IsMenuOpen());
}

TEST_F(PlayerView, FitsTheStageToEveryShapeOfScreen)
{
    struct Case
    {
        PixelSize Screen;
        float CameraSize;
        float CanvasHeight;
        bool HasSideBars;
        bool HasTopBars;
    };

    auto const play = PlayNarration(1);
    EXPECT_EQ(Shown("playerArea").Size(), Vec2(1080, 608));
    EXPECT_FLOAT_EQ(Camera::Main()->View().Width, 19.2f);
    EnterFullScreen();
    EXPECT_EQ(Shown("playerArea").Size(), Vec2(1920, 1080));

    auto const canvas = Stage().FindDown<Canvas>();
    for (auto const& shape : {Case{{1920, 1080}, 5.4f, 1080, false, false}, Case{{1600, 1200}, 7.2f, 1440, false, true},
             Case{{1200, 1000}, 8, 1440, false, true}, Case{{2160, 1080}, 5.4f, 1080, true, false}})
    {
        SCOPED_TRACE(shape.Screen.Width);
        Platform::Get().SetScreenSize(shape.Screen);
        EXPECT_FLOAT_EQ(Camera::Main()->OrthographicSize(), shape.CameraSize);
        EXPECT_FLOAT_EQ(canvas->Node().Size().Y, shape.CanvasHeight);
        EXPECT_EQ(canvas->Node().Child("horizontalBlackBar")->IsActive(), shape.HasSideBars);
        EXPECT_EQ(canvas->Node().Child("verticalBlackBar")->IsActive(), shape.HasTopBars);
    }
}

TEST_F(PlayerView, EveryWayOutOfFullScreenRestoresTheApp)
{
    CanvasScaler const scaler{ScaleMode::MatchWidth, {1080, 2000}};
    m_service->SceneCanvas().SetScaler(scaler);
    std::vector<bool> choices;
    std::function<void()> const waysOut[] = {[&] { Tap(Shown("screenModeButton")); }, [&] { CloseView(); }};
    for (auto const& leave : waysOut)
    {
        OpenView();
        m_view->OnClickNormalScreenMode = {m_service.Get(), [&](bool isFullScreen) { choices.push_back(isFullScreen); }};
        EnterFullScreen();
        auto const play = PlayNarration(1);
        EXPECT_TRUE(Platform::Get().IsFullScreen());
        EXPECT_FALSE(HasGround());
        EXPECT_EQ(StageEngine().GetService<ITextPrinterManager>()->Skin(), "FullScreen");
        EXPECT_TRUE(StageEngine().GetService<IScriptPlayer>()->FullScreenMode());

        leave();
        EXPECT_FALSE(Platform::Get().IsFullScreen());
        EXPECT_EQ(Platform::Get().ScreenSize(), PixelSize(1080, 1920));
        EXPECT_EQ(m_service->SceneCanvas().Scaler(), scaler);
        EXPECT_TRUE(HasGround());
    }
    EXPECT_THAT(choices, ElementsAre(false));
}

TEST_F(PlayerView, FollowsTheDeviceToTheOtherSideAfterASecond)
{
    auto& platform = Platform::Get();
    auto const screenAfterHolding = [&](Orientation side, double seconds)
    {
        platform.SetDeviceOrientation(side);
        StepSeconds(seconds);
        return platform.ScreenOrientation();
    };
    EXPECT_EQ(screenAfterHolding(Orientation::LandscapeRight, 2), Orientation::Portrait);
    EnterFullScreen();
    EXPECT_EQ(platform.ScreenOrientation(), Orientation::LandscapeRight);

    EXPECT_EQ(screenAfterHolding(Orientation::LandscapeLeft, 0.8), Orientation::LandscapeRight);
    EXPECT_EQ(screenAfterHolding(Orientation::LandscapeRight, 0.1), Orientation::LandscapeRight);
    EXPECT_EQ(screenAfterHolding(Orientation::LandscapeLeft, 0.8), Orientation::LandscapeRight);
    EXPECT_EQ(screenAfterHolding(Orientation::LandscapeLeft, 0.4), Orientation::LandscapeLeft);
    EXPECT_EQ(screenAfterHolding(Orientation::Portrait, 2), Orientation::LandscapeLeft);
}

}

}
