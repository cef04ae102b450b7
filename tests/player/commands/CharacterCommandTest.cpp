/*
 * Checks where characters stand, how they are lit, scaled and ordered in depth, and how the camera
 * follows, after scripted lines have run. PlayInRedRoom jumps to the last line, with the lines
 * before it replayed, so the result depends on the whole sequence. The camera is read from the
 * \"Root\" node, which moves and scales the stage as a whole. Red is the dimming colour of the red
 * room, so a red tint means that somebody else is speaking.
 */
#include "player/commands/CharacterCommand.h"

#include "player/commands/CharacterLayout.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/DefaultCharacter.h"
#include "player/stage/SpriteCharacter.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Pixels.h"
#include "tests/player/support/PlainStage.h"

#include <gmock/gmock.h>

#include <map>

namespace Plumvine::Episode
{
namespace
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using enum CharacterPosition;

class CharacterCommandTest : public testing::Test, public PlainStage
{
protected:
    // Static because it is called for the base class, before the fixture itself exists. The added
    // character has a name but no figure to show.
    static StageRegistries WithAVoice()
    {
        auto registries = Registries();
        registries.CharacterRegistry.Add(CharacterMetadata(voice, "Voice", ClassOf<DefaultCharacter>()));
        return registries;
    }

    static CharacterEpisodeScript Leaves(int64_t id, CharacterPosition position)
    {
        auto line = Says(id, position);
        line.IsVisible = false;
        return line;
    }

    CharacterCommandTest()
        : PlainStage(WithAVoice())
    {
    }

    // Replays all lines but the last, and plays that one.
    void PlayInRedRoom(std::vector<IEpisodeScript> lines)
    {
        lines.insert(lines.begin(), BackgroundEpisodeScript{.Id = redRoom});
        // The background is already inserted here, so size() - 1 is the index of the last line:
        // one line from the test makes two in all and a start at 1.
        Trellis::Run(Play(lines, {.StartPosition = static_cast<int>(lines.size()) - 1}));
        Settle();
        RunToWait();
    }

    // Only for characters that are loaded and have a sprite; the voice has none.
    SpriteCharacter& Figure(int64_t id) const { return *Get<ICharacterManager>()->Get(id).As<SpriteCharacter>(); }
    SceneObject& StageRoot() const { return *Engine->Node().Child("Root"); }

    static constexpr int64_t voice = 5;
};

TEST_F(CharacterCommandTest, LaysOutThoseOnStageAndTurnsTheCameraToTheSpeaker)
{
    struct Case
    {
        char const* Name;
        std::vector<IEpisodeScript> Lines;
        std::map<int64_t, float> Shown;
        float CameraX;
    };
    // Neighbours who stand close are 3 apart: -2.25 and -5.25 for two, -5.75, -2.75, 0.25 and 3.25
    // for four. The root shifts away from the speaker's side, so Ben speaking at the left of two
    // gives +0.3333. Whoever leaves keeps a share of the layout during that line, which holds Ann
    // at -3.333, and only the next line brings her to 0.
    for (auto const& [name, lines, shown, cameraX] : std::vector<Case>{
             {"alone", {Says(ann, Left)}, {{ann, 0}}, 0},
             {"two apart", {Says(ann, Right), Says(ben, Left)}, {{ann, 3.333f}, {ben, -3.333f}}, 0.3333f},
             {"two close", {Says(ann, Left), Says(ben, LeftMost)}, {{ann, -2.25f}, {ben, -5.25f}}, 0.6666f},
             {"three close", {Says(ann, Left), Says(ben, Center), Says(cid, Right)}, {{ann, -3}, {ben, 0}, {cid, 3}}, -0.5f},
             {"three apart", {Says(ann, LeftMost), Says(ben, Center), Says(cid, RightMost)}, {{ann, -5}, {ben, 0}, {cid, 5}}, -1},
             {"two pairs", {Says(ann, LeftMost), Says(ben, RightMost), Says(cid, Right), Says(dot, Left)},
                 {{ann, -5.25f}, {dot, -2.25f}, {cid, 2.25f}, {ben, 5.25f}}, 0.5f},
             {"four close", {Says(ann, LeftMost), Says(ben, Left), Says(cid, Center), Says(dot, Right)},
                 {{ann, -5.75f}, {ben, -2.75f}, {cid, 0.25f}, {dot, 3.25f}}, -0.5f},
             {"no position: stays, and so does the camera", {Says(ann, RightMost), Says(ben, Left), Says(ann, {})},
                 {{ann, 3.333f}, {ben, -3.333f}}, -0.5f},
             {"no position: enters in the centre", {Says(ben, Right), Says(ann, {})}, {{ann, -0.25f}, {ben, 2.75f}}, -0.5f},
             {"replaced", {Says(ann, Left), Says(ben, Left)}, {{ben, 0}}, 0},
             {"one who leaves still counts", {Says(ann, Left), Says(ben, Right), Leaves(ben, Right)}, {{ann, -3.333f}}, 0},
             {"but not on the next line", {Says(ann, Left), Says(ben, Right), Leaves(ben, Right), Says(ann, Left)}, {{ann, 0}}, 0},
         })
    {
        SCOPED_TRACE(name);
        PlayInRedRoom(lines);
        // All cases run on one stage, so the count catches a figure left over from the case
        // before, which the loop over the expected ones would miss.
        EXPECT_EQ(VisibleCharacters().size(), shown.size());
        for (auto const& [id, x] : shown)
        {
            EXPECT_TRUE(Figure(id).IsVisible());
            EXPECT_NEAR(Figure(id).Node().LocalPosition().X, x, 0.001f);
        }
        EXPECT_NEAR(StageRoot().WorldPosition().X, cameraX, 0.001f);
    }
}

TEST_F(CharacterCommandTest, TheSpeakerIsLitLargerAndInFront)
{
    PlayInRedRoom({Says(ann, Left), Says(ben, Center), Says(cid, Right), Says(ben, Center)});
    auto const lookOf = [&](int64_t id) { return std::tuple(Figure(id).TintColor(), Figure(id).Scale().X, Figure(id).Position()); };
    // Depth follows how recently each one spoke: Ben at 0, Cid before him at 1, Ann at 2.
    // Position() gives the place of the side, 2.5 for Right, whereas the table above finds the
    // nodes of the same three sides at 3.
    EXPECT_EQ(lookOf(ben), std::tuple(Color::White(), 1.1f, Vec3{0, 0, 0}));
    EXPECT_EQ(lookOf(cid), std::tuple(red, 1.f, Vec3{2.5f, 0, 1}));
    EXPECT_EQ(lookOf(ann), std::tuple(red, 1.f, Vec3{-2.5f, 0, 2}));
    EXPECT_EQ(Figure(ann).Node().LocalPosition().Z, 2);
    EXPECT_FLOAT_EQ(StageRoot().Scale().X, 1.4f);
}

TEST_F(CharacterCommandTest, ACharacterReturnsToTheScaleThatItsCueGaveIt)
{
    PlayInRedRoom({Says(ann, Left), Says(ben, Right)});
    auto const layout = std::make_shared<CharacterLayout>();
    // Runs a single command outside the player, with one layout shared by all three. Any side but
    // Left counts as right here.
    auto const scaleOfAnnAfter = [&](int64_t speaker, CharacterPosition side, std::optional<Vec3> scale)
    {
        auto const command = Make<CharacterCommand>(Engine, layout, CharacterCommand::Cue{speaker, Vec3{side == Left ? -5.f : 5.f}, scale});
        Await(command->ExecuteAsync({}, false));
        return Figure(ann).Scale().X;
    };
    // A cue's scale is enlarged by 1.1 for its speaker: 0.8 * 1.1 = 0.88. When Ben speaks, Ann
    // returns to 0.8 and not to 1, and a cue without a scale leaves her at 0.8 even though she is
    // the speaker.
    EXPECT_FLOAT_EQ(scaleOfAnnAfter(ann, Left, Vec3{0.8f, 0.8f, 1}), 0.88f);
    EXPECT_FLOAT_EQ(scaleOfAnnAfter(ben, Right, Vec3{1, 1, 1}), 0.8f);
    EXPECT_FLOAT_EQ(scaleOfAnnAfter(ann, Left, std::nullopt), 0.8f);
}

TEST_F(CharacterCommandTest, AVoiceWithoutAFigureOnlyDimsTheStage)
{
    // An id of 0 names nobody, while the voice is a registered character without a figure. Either
    // way Ann stays and is dimmed, and only the name in the box differs.
    for (auto const& [id, name] : {std::pair<int64_t, std::string>{0, ""}, {voice, "Voice"}})
    {
        PlayInRedRoom({Says(ann, Left), Says(id, Left)});
        EXPECT_THAT(VisibleCharacters(), testing::ElementsAre(ann));
        EXPECT_EQ(Figure(ann).TintColor(), red);
        EXPECT_EQ(Printer(dialogueBox).GetText(), name);
    }
}

TEST_F(CharacterCommandTest, CharactersCanBeSeenBeforeTheFirstBackground)
{
    auto const play = Play({Says(ann, Left), Says(ben, Right)}, {.StartPosition = 1});
    EXPECT_EQ(Figure(ben).TintColor(), Color::White());
    // No room has set a dimming colour yet, so the default grey applies.
    EXPECT_EQ(Figure(ann).TintColor(), (Color{0.5f, 0.5f, 0.5f, 1}));
}

TEST_F(CharacterCommandTest, TheCameraEasesOnThePlayersClockAndStopsWhereATapFindsIt)
{
    auto const play = Play({Says(ann, Left), Narration("…")});
    // At half speed, four frames count as two on the player's clock, which puts the zoom about
    // midway between 1.3 and 1.4.
    Clock->SetTimeScale(0.5f);
    StepFrames(4);
    auto const halfway = StageRoot().Scale().X;
    EXPECT_NEAR(halfway, 1.35f, 0.03f);

    Tap();
    StepSeconds(1);
    // The tap ends the easing without jumping to its target, so the scale is compared exactly. It
    // returns to 1.3 only with the narration.
    EXPECT_EQ(StageRoot().Scale().X, halfway);
    Advance();
    EXPECT_FLOAT_EQ(StageRoot().Scale().X, 1.3f);
}

}
}
