/*
 * Checks that a place in an episode looks the same however it is reached. The main test plays a
 * random script tap by tap and writes the stage down as text at each stop. It then visits the same
 * stops in shuffled order, first by seeking within one running play and then by starting a new
 * play there, and compares the texts. The fixture steps frames until the player waits for input or
 * fades, so the texts are taken at comparable moments. A second test follows the clips of one
 * speaking character.
 */
#include "engine/text/Text.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "player/characters/SpineCharacterMetadata.h"
#include "player/commands/WaitInputCommand.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/IllustrationManager.h"
#include "player/stage/SpriteBackground.h"
#include "tests/engine/support/Frames.h"
#include "tests/player/support/PlainStage.h"
#include "tests/player/support/ShippedLooks.h"

#include <gmock/gmock.h>

#include <random>

namespace Plumvine::Episode
{
namespace
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;

constexpr int64_t partBuilt = 5;
constexpr int lineCount = 14;

StageRegistries WithPictures()
{
    auto registries = WithShippedLooks();
    registries.CharacterRegistry.Add(SpineCharacterMetadata(partBuilt, "서윤", "FBody/Bone_SkeletonData"));
    registries.BackgroundRegistry = {};
    for (auto const id : {1, 2, 3})
    {
        // The rooms share one picture, so each gets its own tint, from 0.2 for room 1 to 0.6 for
        // room 3.
        BackgroundMetadata room(id, "", ClassOf<SpriteBackground>(), SingleResourceRegistry{.Path = PlainStage::smallPicture});
        room.ColorToDeactive = Color::White() * (0.2f * static_cast<float>(id));
        registries.BackgroundRegistry.Add(room);
    }
    return registries;
}

// It opens with a background that keeps the characters, and goes on with lines of any kind.
std::vector<IEpisodeScript> RandomScript(std::mt19937& random)
{
    // The C++ standard fixes the output of mt19937 but not that of its distributions, so plain
    // remainders give a seed the same script with any standard library. The braced initialisers
    // below also draw in a fixed order, left to right.
    auto const below = [&](size_t count) { return static_cast<int>(random() % count); };
    // Printer 1 is listed twice and so gets about half of the draws.
    constexpr std::array<int64_t, 4> printers{1, 1, 2, 101};
    auto const printer = [&] { return printers[below(printers.size())]; };
    auto const text = [&] { return below(6) == 0 ? " " : std::to_string(below(1000)); };

    std::vector<IEpisodeScript> lines{BackgroundEpisodeScript{.Id = 1, .KeepCharacter = true}};
    while (lines.size() < lineCount)
    {
        // Kinds 0 and 1 are backgrounds, 2 is narration, 3 a picture and 4 to 7 characters, so
        // about half of the added lines are characters.
        auto const kind = below(8);
        if (kind < 2)
            lines.emplace_back(BackgroundEpisodeScript{0, 0, 1 + below(3), below(3), below(2) == 0, below(2), true});
        else if (kind == 2)
            lines.emplace_back(NarrationEpisodeScript{.TextPrinterId = printer(), .Text = text()});
        else if (kind == 3)
            lines.emplace_back(Picture(1 + below(2)));
        else
            lines.emplace_back(CharacterEpisodeScript{.Id = below(partBuilt + 1),
                .Position = static_cast<CharacterPosition>(static_cast<int>(CharacterPosition::LeftMost) + below(5)),
                .IsVisible = below(5) > 0,
                .TextPrinterId = printer(),
                .LoopFaceAnimName = below(2) == 0 ? "Ani_Face_Angry_001_Loop" : "Ani_Face_Cry_001_Loop",
                .Text = text()});
    }
    return lines;
}

class SeekTest : public testing::Test, public PlainStage
{
protected:
    SeekTest()
        : PlainStage(WithPictures())
    {
        Get<ITextPrinterManager>()->SetSkin("Windowed");
    }

    bool IsFading() const { return Get<IBackgroundManager>()->TransitionLayer()->Alpha() > 0; }

    // The reader waits at a line, or sees the stage fade out.
    bool ShowsALine() const { return Player->CurrentCommand()->As<WaitInputCommand>() || IsFading(); }

    void RunToLine(Task<> const& play) const
    {
        // Right after a tap or a seek the player may still be at the wait it is about to leave,
        // and the condition below would hold at once. Two frames let it move on first.
        StepFrames(2);
        StepUntil([&] { return play.IsDone() || ShowsALine(); });
    }

    // Needs the part-built character in the scene, since the search result is dereferenced
    // directly.
    Spine::CorvelleSkeletonAnimation& Figure() const { return *Engine->Node().FindDown<Spine::CorvelleSkeletonAnimation>(); }

    // All that can be seen and heard, but for the camera: a replay leaves that where it is.
    std::string Stage() const
    {
        auto stage = fmt::format("line {}, music {}", Player->Position(), Music());
        for (auto const& background : Get<IBackgroundManager>()->All())
        {
            // The pointer cast gives null for a background that is no sprite renderer, and such a
            // background is passed over, as is a disabled one.
            if (auto const* const picture = dynamic_cast<SpriteRenderer const*>(&*background); picture && picture->IsEnabled())
                stage += fmt::format(
                    ", background {} at {} {}", background->Metadata().Id, picture->Colour().R, picture->GetMaterial() ? "in rain" : "");
        }
        for (auto const& [id, visual] : Get<ICharacterManager>()->Visible())
        {
            auto const place = dynamic_cast<Component&>(*visual).Node().LocalPosition();
            stage
                += fmt::format(", character {} at {} {} of size {} in {}", id, place.X, place.Z, visual->Scale().X, visual->TintColor().R);
            // Track 1 carries the face, so a replay that ends with another expression changes the
            // text.
            if (id == partBuilt)
                stage += " with " + Figure().Track(1).Current()->Clip->Name;
        }
        for (auto const& picture : Get<IIllustrationManager>()->All())
            stage += picture->IsVisible() ? fmt::format(", picture {}", picture->Metadata().Id) : "";
        for (auto const& label : Engine->Node().FindAllDown<Text>())
            stage += CanBeSeen(label->Node()) ? fmt::format(", text \"{}\"", label->GetText()) : "";
        return stage;
    }

    std::map<int, std::string> StagesWhilePlaying(Task<> const& play)
    {
        std::map<int, std::string> stages;
        for (RunToLine(play); !play.IsDone(); RunToLine(play))
        {
            // Read before the tap, because a change from this value is the sign that the tap took
            // effect. A line at which the player does not stop gets no entry.
            auto const line = Player->Position();
            stages[line] = Stage();
            Tap();
            StepUntil([&] { return play.IsDone() || Player->Position() != line; });
        }
        return stages;
    }
};

TEST_F(SeekTest, SeekingAndStartingAtALineGiveTheStageThatPlayingToItGives)
{
    for (unsigned seed = 0; seed < 20; ++seed)
    {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        auto const lines = RandomScript(random);
        auto const played = StagesWhilePlaying(Play(lines));
        std::vector<std::pair<int, std::string>> places(played.begin(), played.end());
        // At least 8 of the 14 lines must have stopped, or the comparisons below would prove
        // little.
        ASSERT_GT(places.size(), lineCount / 2);

        auto play = Play(lines);
        for (auto const startsAnew : {false, true})
        {
            // In shuffled order the seeks go back as well as forward.
            std::ranges::shuffle(places, random);
            for (auto const& [line, stage] : places)
            {
                if (startsAnew)
                {
                    play = Play(lines, {.StartPosition = line});
                }
                else
                {
                    // A play that has just begun must reach its first stop before it is sent
                    // elsewhere.
                    RunToLine(play);
                    Player->ResetCommandPosition((static_cast<float>(line) + 1.5f) / lineCount);
                    Tap();
                }
                RunToLine(play);
                ASSERT_EQ(Stage(), stage) << (startsAnew ? "started" : "sought");
            }
        }
    }
}

TEST_F(SeekTest, TheSpeakerMakesTheFaceAndTheMotionOfTheLine)
{
    auto line = Says(partBuilt, CharacterPosition::Left);
    line.LoopMotionAnimName = "Ani_Wave_001_Loop";
    line.EnterFaceAnimName = "Ani_Face_Angry_001_Enter";
    line.LoopFaceAnimName = "Ani_Face_Angry_001_Loop";
    auto const play = Play({line});
    EXPECT_EQ(Figure().Track(1).Current()->Clip->Name, line.EnterFaceAnimName);
    // Long enough for the enter clip to run out and the loop to follow it on track 1.
    StepSeconds(3);
    EXPECT_EQ(Figure().Track(0).Current()->Clip->Name, line.LoopMotionAnimName);
    EXPECT_EQ(Figure().Track(1).Current()->Clip->Name, line.LoopFaceAnimName);
}

}
}
