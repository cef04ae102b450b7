/*
 * Tests the title cards shown at the start of an episode, from a single view up to whole
 * playbacks. Loaded prepares a TitleCoverCommand that a test runs by itself, while Play sends a
 * short episode through the player, which brings up the card along with the first background.
 * SeenTexts reports what a reader could see at that moment. The remaining tests close stages at
 * awkward times and step through the tweens of a hand-written view.
 */
#include "player/titles/TitleCover.h"

#include "engine/drawing/Image.h"
#include "engine/text/Text.h"
#include "engine/tween/Tween.h"
#include "player/ending/EpisodeLastSceneCommand.h"
#include "player/printers/TextPrinterManager.h"
#include "player/printers/TweenIcon.h"
#include "player/titles/TitleCoverCommand.h"
#include "player/titles/TitleCoverView.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Touch.h"
#include "tests/player/support/PlainStage.h"
#include "tests/player/support/ShippedLooks.h"

#include <gmock/gmock.h>

namespace Plumvine::Episode
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;

namespace
{

constexpr int64_t ribbon = 1, moon = 2, ticket = 3;
constexpr int64_t messageBox = 3;

class TitleCoverTest : public testing::Test
{
protected:
    // Calls the player directly because the card needs its own id and titles. The background sits
    // at position 1 between two spoken lines, so the card is due only after the first tap.
    Task<> Play(int64_t id, PlayOptions options = {.ShowTitle = true}) const
    {
        auto play = stage.Player->PlayAsync(
            {id, "비가 그친 뒤", "우산 하나", {Says(0, {}), BackgroundEpisodeScript{.Id = PlainStage::redRoom}, Says(0, {})}}, options, {});
        StepUntil([&] { return stage.Player->PreloadProgress().Value() == 1; });
        return play;
    }

    // The resources have to be loaded before the command is executed, so a test gets the command
    // only after that.
    Owned<TitleCoverCommand> Loaded(int64_t id) const
    {
        auto command = Make<TitleCoverCommand>(stage.Engine, "비가 그친 뒤", "우산 하나", id);
        EXPECT_TRUE(Await(command->LoadResourceAsync()));
        return command;
    }

    // Needs a cover that is already loaded. Labels under a hidden or transparent ancestor are left
    // out, so a cover that is hidden yields an empty list.
    std::vector<std::string> SeenTexts(int64_t id) const
    {
        std::vector<std::string> texts;
        for (auto const& label : covers->Get(id).As<TitleCover>()->Node().FindAllDown<Text>())
        {
            if (CanBeSeen(label->Node()))
                texts.push_back(label->GetText());
        }
        return texts;
    }

    // Must stay above covers, which is initialised from it.
    PlainStage stage{WithShippedLooks()};
    Ref<ITitleCoverManager> covers = stage.Get<ITitleCoverManager>();
};

}

TEST_F(TitleCoverTest, EveryShippedCardShowsBothTitlesForItsTimeAndCanPlayAgain)
{
    LogCapture const log;
    // The moon card comes twice, which shows that a card can start afresh after it has played.
    for (auto const& [id, seconds] : {std::pair{ribbon, 3.03}, {moon, 3.1}, {ticket, 3.03}, {moon, 3.1}})
    {
        SCOPED_TRACE(id);
        auto const command = Loaded(id);
        auto const start = Time::Elapsed();
        auto run = command->ExecuteAsync({}, false);
        EXPECT_THAT(SeenTexts(id), IsEmpty());
        StepSeconds(2);
        // A superset, because a card may show further texts beside the two titles.
        EXPECT_THAT(SeenTexts(id), IsSupersetOf({"비가 그친 뒤", "우산 하나"}));
        Await(std::move(run));
        // Allows for a few frames around the card's own time: 3.03 s passes from 2.98 to 3.18.
        EXPECT_NEAR(Time::Elapsed() - start, seconds + 0.05, 0.1);
        EXPECT_FALSE(covers->Get(id)->IsVisible());
        EXPECT_THAT(SeenTexts(id), IsEmpty());
    }
    EXPECT_THAT(log.Lines(), IsEmpty());
}

TEST_F(TitleCoverTest, PlaysWithTheFirstBackgroundUntilATapButNotInASeek)
{
    auto const play = Play(ribbon);
    stage.RunToWait();
    EXPECT_FALSE(covers->Get(ribbon)->IsVisible());
    stage.Tap();
    StepSeconds(1);
    EXPECT_TRUE(covers->Get(ribbon)->IsVisible());

    // This tap cuts the card short; without it the card would still be up after one second.
    stage.Tap();
    StepFrames();
    EXPECT_FALSE(covers->Get(ribbon)->IsVisible());
    stage.RunToWait();
    EXPECT_EQ(stage.Player->Position(), 2);

    // Goes back to the background line. The next tap runs it again, this time without the card,
    // and ends at the same position 2.
    stage.Player->ResetCommandPosition(1);
    stage.Tap();
    StepFrames();
    EXPECT_FALSE(covers->Get(ribbon)->IsVisible());
    EXPECT_EQ(stage.Player->Position(), 2);
}

TEST_F(TitleCoverTest, HidesOtherCoversAndItsOwnAlsoWhenTheTapCameFirst)
{
    auto const command = Loaded(ribbon);
    // Puts another cover on the stage first, so that there is something for the command to hide.
    Await(Await(covers->LoadAsync(moon))->ChangeVisibilityAsync(true, {}));
    // With a token cancelled beforehand the command still ends as succeeded, and the clean-up of
    // both covers must have happened by then.
    EXPECT_EQ(command->ExecuteAsync(CancellationToken::Cancelled(), false).Status(), TaskStatus::Succeeded);
    EXPECT_FALSE(covers->Get(moon)->IsVisible());
    EXPECT_FALSE(covers->Get(ribbon)->IsVisible());
}

TEST_F(TitleCoverTest, StopsTheTweensOfItsOwnStageAlone)
{
    auto const command = Loaded(ribbon);
    auto const printer = Await(stage.Get<ITextPrinterManager>()->LoadAsync(messageBox)).As<Component>();
    auto const own = printer->Node().FindDown<TweenIcon>()->PlayAsync();
    // Belongs to no node of the stage, so the tween bound to it must survive the card and run out
    // its 0.5 s.
    auto const screen = Make<Object>();
    auto const foreign = Tween::Progress(0.5f, [](float) {}).Play(screen.Get());

    auto const run = command->ExecuteAsync({}, false);
    StepFrames();
    EXPECT_TRUE(own.IsDone());
    StepSeconds(1);
    EXPECT_EQ(foreign.Status(), TaskStatus::Succeeded);
}

TEST_F(TitleCoverTest, AnEpisodeGoesOnWithoutACardThatDoesNotExist)
{
    LogCapture const log;
    auto const play = Play(99);
    // Stops at the first spoken line. Advance then passes the background, where the card would
    // have come, and reaches position 2.
    stage.RunToWait();
    stage.Advance();
    EXPECT_EQ(stage.Player->Position(), 2);
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("(id: 99)")));
}

TEST(TitleCover, ClosingTheStageAtAnyMomentLeavesNothingBehind)
{
    auto const registries = WithShippedLooks();
    IEpisodeScriptProvider const episode(ribbon, "Novel", "Episode",
        {BackgroundEpisodeScript{.Id = PlainStage::redRoom}, CharacterEpisodeScript{.TextPrinterId = messageBox, .Text = "Hi, you."}});
    // The first three moments fall into the loading of single assets, the last three into the
    // playback. The last lambda names its parameter type because As with a template argument on a
    // deduced type would need the template keyword.
    std::vector<std::function<bool(PlainStage const&)>> const moments{
        [](auto const& stage) { return stage.Assets->RefCount("Titles/ribbon") > 0; },
        [](auto const& stage) { return stage.Assets->RefCount("Titles/ribbon_Atlas") > 0; },
        [](auto const& stage) { return stage.Assets->RefCount("Printer_Message_Atlas") > 0; },
        [](auto const& stage) { return stage.Player->Position() == 0 && stage.Player->PreloadProgress().Value() == 1; },
        [](auto const& stage) { return stage.Player->Position() == 1; },
        [](PlainStage const& stage) { return !!stage.Player->CurrentCommand()->As<EpisodeLastSceneCommand>(); },
    };
    for (size_t moment = 0; moment < moments.size(); ++moment)
    {
        SCOPED_TRACE(moment);
        LogCapture const log;
        PlainStage const stage(registries);
        // Nobody taps here, so the later moments are reached only if the episode advances by
        // itself.
        stage.Player->SetAutoPlay(true);
        auto const play = stage.Player->PlayAsync(episode, {.ShowTitle = true, .IsCompleted = true}, {});
        StepUntil([&] { return moments[moment](stage); });
        // Moves on 0.4 s, so that the stage closes in the middle of something that is running.
        if (moment > 2)
            StepSeconds(0.4);

        // Moments 0, 2 and 4 are torn down before the node is destroyed, the others lose the node
        // directly; both ways must end alike.
        if (moment % 2 == 0)
            stage.Engine->Teardown();
        stage.Engine->Node().Destroy();
        StepFrames(2);
        EXPECT_EQ(play.Status(), TaskStatus::Cancelled);
        // Work still under way gets time to finish before the reference counts are read.
        Settle();
        for (auto const* const asset : {"Titles/ribbon", "Titles/ribbon_Atlas", "Printer_Message", "Printer_Message_Atlas"})
            EXPECT_EQ(stage.Assets->RefCount(asset), 0) << asset;
        EXPECT_THAT(log.Lines(), IsEmpty());
    }
}

TEST(TitleCoverView, TypesItsTitlesAsWrittenAndLetsOtherTweensWaitForTheLongerOne)
{
    auto const root = ShowOnCanvas(R"(
        <TitleCoverView with="TitleCoverCircleSizeFitter FakeTextContainer" width="300" height="400">
          <Node field="m_visibility"/>
          <Image name="Circle" field="m_targets"/>
          <Text name="Novel" field="m_novelTitle"/>
          <Text name="Episode" field="m_episodeTitle"/>
          <Text name="Copy" field="m_novelText"/>
          <InitFillAmount target="Circle" initValue="0.5"/>
          <TypeWriterTweenFactory>
            <TypeWriterTween target="Novel" curve="Linear"/>
            <TypeWriterTween target="Episode" curve="Linear"/>
          </TypeWriterTweenFactory>
          <CutOffTweenFactory addDelayFrame=""><CutOffTween target="Circle" m_peek="1"/></CutOffTweenFactory>
        </TitleCoverView>)");
    auto const view = root->FindDown<TitleCoverView>();
    auto const textOf = [&](std::string_view name) { return view->Node().Child(name)->Find<Text>()->GetText(); };
    auto const circle = view->Node().Child("Circle");

    view->SetText("<size=1>a</size>", "하나둘셋넷다섯여");
    // SetText only stores the titles: both labels stay empty until the view plays.
    EXPECT_EQ(textOf("Novel") + textOf("Episode"), "");
    auto const play = view->PlayAsync({});
    StepSeconds(0.54);
    // Four of the eight characters, while the copy already holds the whole novel title.
    EXPECT_EQ(textOf("Episode"), "하나둘셋");
    EXPECT_EQ(textOf("Copy"), view->NovelTitle());
    // 500 is the diagonal of the 300 by 400 view (the root of 90000 + 160000), so the circle
    // reaches its corners.
    EXPECT_EQ(circle->Size(), (Vec2{500, 500}));

    StepSeconds(1.1);
    EXPECT_EQ(textOf("Novel"), view->NovelTitle());
    // At 1.64 s the longer title is complete and the circle still has its initial fill. It fills
    // within the next 0.2 s, so it waited for that title and not for the shorter one.
    EXPECT_EQ(circle->Find<Image>()->FillAmount(), 0.5f);
    StepSeconds(0.2);
    EXPECT_EQ(circle->Find<Image>()->FillAmount(), 1);
    EXPECT_EQ(play.Status(), TaskStatus::Succeeded);
}

}
