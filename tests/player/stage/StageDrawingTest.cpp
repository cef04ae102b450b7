/*
 * Draws whole stages and judges them by captured pixels or by the recorded draw list. The tests
 * build a PlainStage, add the shipped pictures or effects they need to its registries, play a few
 * script lines and look at the result. They cover the order of the layers, the resolution and
 * extent of a background picture, and whether an effect changes what is seen.
 */
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/drawing/Texture.h"
#include "engine/host/Application.h"
#include "engine/platform/Platform.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BGEffectTable.h"
#include "player/stage/BGEffect.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/SpriteBackground.h"
#include "player/stage/UIManager.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Pixels.h"
#include "tests/foundation/support/ShippedData.h"
#include "tests/player/support/PlainStage.h"

#include <gmock/gmock.h>

namespace Plumvine::Episode
{
namespace
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;

TEST(StageDrawing, BackgroundCharacterBarsAndFadeLieInThatOrder)
{
    Platform::Get().SetScreenSize({240, 108});
    PlainStage stage;
    auto const play = stage.Play({BackgroundEpisodeScript{.Id = PlainStage::blueRoom}, Says(PlainStage::ann, {})});
    auto const backgrounds = stage.Get<IBackgroundManager>();
    stage.Get<IUIManager>()->SetBlackBar(true, false);
    Await(backgrounds->Current()->SetDimmedColor(0.5f));
    StepFrames();

    auto const shown = Application::Capture();
    // A 16:9 picture 108 high is 192 wide, so each bar takes (240 - 192) / 2 = 24 columns: 22 lies
    // in the bar and 25 beside it.
    EXPECT_THAT(shown.Pixel(22, 0), LooksLike(Color::Black()));
    EXPECT_THAT(shown.Pixel(25, 0), LooksLike(Color{0, 0, 0.5f, 1}));
    // The blue room has no red, so red in the middle can only come from the character in front of
    // it.
    EXPECT_GT(shown.Pixel(120, 54).R, 0);

    // Fades from 0 to 1 in no time. The whole bitmap must turn black, which shows that the fade
    // also covers the character.
    Await(backgrounds->TransitionLayer()->SetAlpha(0, 1, 0, stage.Clock, {}));
    EXPECT_EQ(Application::Capture(), Bitmap({240, 108}, Color::Black()));
}

TEST(StageDrawing, APictureFillsAScreenOfFourByThreeAndIsAsFineAsTheWindowNeeds)
{
    constexpr int64_t cafe = 9;
    auto registries = PlainStage::Registries();
    registries.BackgroundRegistry.Add(
        BackgroundMetadata(cafe, "", ClassOf<SpriteBackground>(), SingleResourceRegistry{.Path = "Backgrounds/cafe"}));
    PlainStage stage(registries);
    auto const play = stage.Play({BackgroundEpisodeScript{.Id = cafe}, Narration("a"), BackgroundEpisodeScript{.Id = PlainStage::redRoom}});
    stage.RunToWait();
    Camera::Main()->SetOrthographicSize(7.2f);

    ScreenRecorder recorder;
    // Records twice: the first pass draws at the new screen size, Settle lets pending work finish,
    // and the second pass lists the picture in use after that. The background is drawn first, so
    // it is batch 0.
    auto const shownOn = [&](PixelSize screen)
    {
        Platform::Get().SetScreenSize(screen);
        recorder.Record();
        Settle();
        recorder.Record();
        return recorder.List().Batches.at(0).Picture;
    };
    EXPECT_EQ(shownOn({800, 600})->Width(), 1160);
    // Held weakly, because a strong reference here would keep the picture alive and defeat the
    // expiry check at the end.
    std::weak_ptr const fine = shownOn({1440, 1080});
    auto const corners = std::span(recorder.List().Vertices).first(4);
    // Picture pixels divided by screen pixels: near 1 means the picture is neither blurred nor
    // much finer than the window.
    EXPECT_THAT(fine.lock()->Width() / (corners[1].Position.X - corners[0].Position.X), testing::FloatNear(1, 0.15f));
    EXPECT_LE(corners[0].Position.Y, 0);
    EXPECT_GE(corners[2].Position.Y, 1080);

    stage.Tap();
    StepFrames(2);
    // The recorder's list shares ownership of the picture, so it has to be recorded anew before
    // the picture can expire.
    recorder.Record();
    EXPECT_TRUE(fine.expired()) << "only the picture on the stage is kept fine";
}

TEST(StageDrawing, EveryEffectOfTheTableShowsOnPicturesAndColours)
{
    constexpr int64_t forest = 9;
    Platform::Get().SetScreenSize({480, 270});
    auto registries = PlainStage::Registries();
    registries.BackgroundRegistry.Add(
        BackgroundMetadata(forest, "", ClassOf<SpriteBackground>(), SingleResourceRegistry{.Path = "Backgrounds/forest-night"}));
    // Empties the plain effects first, so that their ids 0 and 1 do not stand in front of the rows
    // of the table.
    registries.BGEffectRegistry = {};
    auto const rows = LoadShippedData().Tables->BGEffectTable().GetRowDataAll();
    for (auto const& row : rows)
        registries.BGEffectRegistry.Add(BGEffectMetadata(row->index, "", ClassOf<BGEffect>(), SingleResourceRegistry{.Path = row->path}));
    PlainStage stage(registries);
    LogCapture const log;

    // Plays a one-line episode to its end on the same stage, so each look also replaces the
    // background and effect of the one before.
    auto const look = [&](int64_t background, int effect)
    {
        Await(stage.Play({BackgroundEpisodeScript{.Id = background, .EffectId = effect}}));
        return Application::Capture();
    };
    for (auto const background : {forest, PlainStage::blueRoom})
    {
        auto const plain = look(background, 0);
        EXPECT_GT(plain.Pixel(0, 0).B, 0) << "the background reaches the corner before any line has zoomed in";
        // Compares with the picture under effect 0: a row without a path must leave it unchanged,
        // and a row with one must alter it.
        for (auto const& row : rows)
            EXPECT_EQ(look(background, row->index) == plain, row->path.empty()) << row->path;
    }
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

}
}
