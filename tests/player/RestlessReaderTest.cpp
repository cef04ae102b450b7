#include "player/characters/SpineCharacterMetadata.h"
#include "player/ending/EpisodeLastCommandManager.h"
#include "player/ending/EpisodeLastSceneView.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/IllustrationManager.h"
#include "player/titles/ITitleCover.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/player/support/PlainStage.h"
#include "tests/player/support/ShippedLooks.h"

#include <gmock/gmock.h>

#include <random>

// Whatever the reader does and whenever: a seek still brings the stage that reading from the start brings, and closing leaves nothing.
namespace Plumvine::Episode
{
namespace
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using enum CharacterPosition;
using Scene = BackgroundEpisodeScript;

constexpr int64_t partBuilt = 9;
constexpr int64_t titleCard = 1;
constexpr auto rigPath = "FBody/Bone_SkeletonData";
constexpr int lineCount = 8;

StageRegistries WithAPartBuiltCharacter()
{
    auto registries = WithShippedLooks();
    registries.CharacterRegistry.Add(SpineCharacterMetadata(partBuilt, "서윤", rigPath));
    return registries;
}

IEpisodeScriptProvider Episode()
{
    auto waves = Says(partBuilt, Right, "Over here!");
    waves.EnterMotionAnimName = "Ani_Wave_001_Enter";
    waves.LoopMotionAnimName = "Ani_Wave_001_Loop";
    waves.ExitMotionAnimName = "Ani_Wave_001_Exit";
    return {titleCard, "Novel", "Episode",
        {Scene{.Id = PlainStage::redRoom, .BgmId = PlainStage::dayMusic, .EffectId = 1}, Says(PlainStage::ann, Left), waves,
            Scene{.Id = PlainStage::blueRoom, .BgmId = PlainStage::nightMusic, .KeepCharacter = true, .Transition = true},
            Narration("Later."), Picture(1), Scene{.Id = PlainStage::redRoom, .Transition = true}, waves}};
}

class RestlessReader : public PlainStage
{
public:
    explicit RestlessReader(StageRegistries const& registries)
        : PlainStage(registries)
    {
        Get<ITextPrinterManager>()->SetSkin("Windowed");
    }

    void Start(int position) { Plays.push_back(Player->PlayAsync(Episode(), {position, true, true}, {})); }

    void SeekTo(int line) const
    {
        Player->ResetCommandPosition((static_cast<float>(line) + 1.5f) / lineCount);
        Tap();
    }

    void Fidget(std::mt19937& random)
    {
        switch (auto const line = static_cast<int>(random() % lineCount); random() % 10)
        {
        case 0: return Start(line);
        case 1: return Start(0);
        case 2:
        case 3: return SeekTo(line);
        case 4: return Tap();
        case 5: return Player->SetAutoPlay(!Player->AutoPlay());
        case 6: return Clock->IsPaused() ? Clock->Resume() : Clock->Pause();
        default: return Frame::Step(0.02f + 0.15f * static_cast<float>(line));
        }
    }

    // What shows when the player waits at this line.
    std::string StageAt(int line)
    {
        Player->SetAutoPlay(false);
        Clock->Resume();
        StepUntil([this] { return !Frame::HasPendingWork() && Player->PreloadProgress().Value() == 1; });
        StepFrames(2);
        if (Plays.back().IsDone())
            Start(0);
        SeekTo(line);
        StepFrames(2);
        RunToWait();

        auto stage = fmt::format("line {}, music {}, fade {}, end scene {}", Player->Position(), Music(),
            Get<IBackgroundManager>()->TransitionLayer()->Alpha(), CanBeSeen(Get<IEpisodeLastSceneManager>()->Get()->Node()));
        for (auto const id : VisibleCharacters())
            stage += fmt::format(", character {}", id);
        return stage + Shown<IBackgroundManager>("background") + Shown<IIllustrationManager>("picture")
            + Shown<ITextPrinterManager>("printer") + Shown<ITitleCoverManager>("title");
    }

    std::vector<Task<>> Plays;

private:
    template<class Manager>
    std::string Shown(std::string_view kind) const
    {
        std::string shown;
        for (auto const& item : Get<Manager>()->All())
            shown += item->IsVisible() ? fmt::format(", {} {}", kind, item->Metadata().Id) : "";
        return shown;
    }
};

TEST(RestlessReader, AlwaysFindsTheStageOfTheLineAndCanLeaveAtAnyTime)
{
    auto const registries = WithAPartBuiltCharacter();
    LogCapture const log;
    std::map<int, std::string> expected;
    {
        RestlessReader calm(registries);
        calm.Start(0);
        for (auto const line : {1, 2, 4, 5, 7})
        {
            for (calm.RunToWait(); calm.Player->Position() < line;)
                calm.Advance();
            expected[line] = calm.StageAt(line);
        }
    }

    for (unsigned seed = 0; seed < 5; ++seed)
    {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        RestlessReader reader(registries);
        auto const fidget = [&]
        {
            for (auto count = random() % 20; count > 0; --count)
                reader.Fidget(random);
        };
        reader.Start(0);
        for (auto const& [line, stage] : expected)
        {
            fidget();
            EXPECT_EQ(reader.StageAt(line), stage);
        }
        fidget();
        reader.Engine->Node().Destroy();
        StepFrames(2);
        Settle();

        for (auto const& play : reader.Plays)
            EXPECT_THAT(play.Status(), testing::AnyOf(TaskStatus::Succeeded, TaskStatus::Cancelled));
        for (auto const* const asset : {rigPath, "Music/daily", "Effects/rain", "Printer_Dialogue", "Printer_Dialogue_Atlas"})
            EXPECT_EQ(reader.Assets->RefCount(asset), 0) << asset;
        EXPECT_EQ(reader.Music(), "");
    }
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

}
}
