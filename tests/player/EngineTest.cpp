#include "player/Engine.h"

#include "engine/drawing/Camera.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "player/InputManager.h"
#include "player/ScriptPlayer.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/CharacterManager.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/player/support/PlainStage.h"

#include <gmock/gmock.h>

namespace Plumvine::Episode
{
namespace
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using testing::ElementsAre;
using testing::IsEmpty;

class StubbornCharacter final : public Object, public ICharacter
{
    void Teardown() override { throw std::runtime_error("stuck"); }
};

TEST(ServiceRegistry, KeepsTheFirstLiveServiceOfAType)
{
    LogCapture const log;
    ServiceRegistry<IEngineService> registry;
    auto first = Make<InputManager>();
    auto const second = Make<InputManager>();

    registry.Register<InputManager>(first);
    registry.Register<InputManager>(second);
    EXPECT_EQ(registry.Get<InputManager>().Get(), first.Get());
    EXPECT_THAT(log.Lines(), ElementsAre("InputManager 타입에 대한 서비스를 중복 등록할 수 없습니다."));

    first.Reset();
    registry.Register<InputManager>(second);
    EXPECT_EQ(registry.Get<InputManager>().Get(), second.Get());
    EXPECT_FALSE(registry.Get<IEngineService>());
}

TEST(SimpleEpisodeScriptProvider, CountsOnlyPresentLinesAndFindsTheFirstOfAnOrderId)
{
    NarrationEpisodeScript const first{.OrderId = 7, .Text = "a"};
    NarrationEpisodeScript const second{.OrderId = 7, .Text = "b"};
    SimpleEpisodeScriptProvider const provider(0, "", "", {first, std::nullopt, second});

    EXPECT_EQ(provider.Get(1), IEpisodeScript(second));
    EXPECT_THROW(provider.Get(2), std::out_of_range);
    EXPECT_EQ(provider.GetByOrderId(7), &provider.Get(0));
    EXPECT_FALSE(provider.GetByOrderId(1));
}

TEST(TimeProvider, AdvancesOnceAFrameAtItsOwnSpeed)
{
    auto const clock = Make<TimeProvider>();
    StepFrames();
    auto const late = Make<TimeProvider>();
    late->Update();
    EXPECT_EQ(late->Time(), 0);

    clock->SetTimeScale(2);
    clock->Update();
    clock->Update();
    EXPECT_FLOAT_EQ(clock->Time(), 2 * frameSeconds);
    EXPECT_FLOAT_EQ(clock->UnscaledDeltaTime(), 2 * frameSeconds);

    clock->SetTimeScale(-1);
    StepFrames();
    clock->Update();
    EXPECT_EQ(clock->DeltaTime(), 0);
}

TEST(Engine, KeepsEarlyAndLatePrintersOnOneSkinAndIndicator)
{
    PlainStage const stage;
    auto const printers = stage.Get<ITextPrinterManager>();
    Await(printers->LoadAsync(PlainStage::dialogueBox));
    EXPECT_FALSE(stage.Printer(PlainStage::dialogueBox).IsAutoPlayIndicatorVisible());

    stage.Player->SetAutoPlay(true);
    printers->SetSkin("Windowed");
    Await(printers->LoadAsync(PlainStage::narrationBox));
    for (auto const id : {PlainStage::dialogueBox, PlainStage::narrationBox})
    {
        EXPECT_TRUE(stage.Printer(id).IsAutoPlayIndicatorVisible());
        EXPECT_EQ(stage.Printer(id).Skin(), "Windowed");
    }
}

TEST(Engine, TearsEverythingDownPastAFailureAndCanStartAgain)
{
    auto registries = PlainStage::Registries();
    registries.CharacterRegistry.Add(CharacterMetadata(9, "", ClassOf<StubbornCharacter>()));
    PlainStage stage(registries);
    auto const play
        = stage.Play({BackgroundEpisodeScript{.Id = PlainStage::redRoom, .BgmId = PlainStage::dayMusic}, Says(9, {}), Says(1, {})});

    EXPECT_THROW(stage.Engine->Teardown(), std::runtime_error);
    StepFrames();
    EXPECT_EQ(stage.Music(), "");
    EXPECT_EQ(play.Status(), TaskStatus::Cancelled);
    EXPECT_FALSE(stage.Get<IScriptPlayer>());
    EXPECT_EQ(stage.Assets->RefCount("Shop/coin"), 0);
    stage.Engine->Teardown();

    Await(stage.Engine->SetupAsync(Camera::Main(), stage.Clock, stage.Assets, stage.Sound, nullptr, registries));
    EXPECT_TRUE(stage.Get<IBackgroundManager>()->Default()->IsVisible());
    EXPECT_FALSE(stage.Get<ScriptPlayer>());
}

TEST(Engine, AHostMayCloseTheStageFromInsideTheTeardown)
{
    PlainStage const stage;
    LogCapture const log;
    auto const host = [](Task<> play, Ref<Engine> engine) -> Task<>
    {
        co_await SuppressCancellation(std::move(play));
        engine->Node().Destroy();
    };
    auto const hosting = host(stage.Player->PlayAsync({0, "", "", {Picture(1)}}, {}, {}), stage.Engine);

    stage.Engine->Teardown();
    Settle();
    EXPECT_EQ(hosting.Status(), TaskStatus::Succeeded);
    EXPECT_EQ(stage.Assets->RefCount(PlainStage::smallPicture), 0);
    EXPECT_THAT(log.Lines(), IsEmpty());
}

// The moments cover every load, both halves of a fade, the camera's move, the typing and the waits.
TEST(Engine, ClosingAtAnyMomentLeavesNothingBehind)
{
    IEpisodeScriptProvider const episode(0, "", "",
        {BackgroundEpisodeScript{.Id = PlainStage::redRoom, .BgmId = PlainStage::dayMusic, .EffectId = 1},
            Says(PlainStage::ann, CharacterPosition::Left), BackgroundEpisodeScript{.Id = PlainStage::blueRoom, .Transition = true},
            Picture(1)});
    auto hasReachedTheEnd = false;
    for (auto moment = 0; !hasReachedTheEnd; ++moment)
    {
        SCOPED_TRACE(moment);
        LogCapture const log;
        PlainStage const stage;
        stage.Player->SetAutoPlay(true);
        stage.Player->SetAutoPlayWaitTime(0.3f);
        auto const play = stage.Player->PlayAsync(episode, {}, {});

        auto loads = 0;
        stage.Player->PreloadProgress().WithoutCurrent().Subscribe(stage.Clock.Get(), [&](float) { ++loads; });
        auto const loadMoments = 4;
        StepUntil([&] { return loads >= moment || stage.Player->PreloadProgress().Value() == 1; });
        for (auto frame = loadMoments; frame < moment; ++frame)
            Frame::Step(0.15f);
        hasReachedTheEnd = play.IsDone();

        if (moment % 2 == 0)
            stage.Engine->Teardown();
        stage.Engine->Node().Destroy();
        StepFrames(2);
        EXPECT_EQ(play.Status(), hasReachedTheEnd ? TaskStatus::Succeeded : TaskStatus::Cancelled);
        Settle();
        EXPECT_EQ(stage.Music(), "");
        for (auto const* const asset : {"Music/daily", "Effects/rain", "Shop/coin", PlainStage::smallPicture})
            EXPECT_EQ(stage.Assets->RefCount(asset), 0) << asset;
        EXPECT_THAT(log.Lines(), IsEmpty());
    }
}

}
}
