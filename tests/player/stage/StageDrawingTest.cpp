#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Camera.h"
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
    EXPECT_THAT(shown.Pixel(22, 0), LooksLike(Color::Black()));
    EXPECT_THAT(shown.Pixel(25, 0), LooksLike(Color{0, 0, 0.5f, 1}));
    EXPECT_GT(shown.Pixel(120, 54).R, 0);

    Await(backgrounds->TransitionLayer()->SetAlpha(0, 1, 0, stage.Clock, {}));
    EXPECT_EQ(Application::Capture(), Bitmap({240, 108}, Color::Black()));
}

TEST(StageDrawing, EveryEffectOfTheTableShowsOnPicturesAndColours)
{
    constexpr int64_t forest = 9;
    Platform::Get().SetScreenSize({480, 270});
    auto registries = PlainStage::Registries();
    registries.Backgrounds.Add(
        BackgroundMetadata(forest, "", ClassOf<SpriteBackground>(), SingleResourceRegistry{.Path = "Backgrounds/forest-night"}));
    registries.BGEffects = {};
    auto const rows = LoadShippedData().Tables->BGEffectTable().GetRowDataAll();
    for (auto const& row : rows)
        registries.BGEffects.Add(BGEffectMetadata(row->index, "", ClassOf<BGEffect>(), SingleResourceRegistry{.Path = row->path}));
    PlainStage stage(registries);
    LogCapture const log;

    auto const look = [&](int64_t background, int effect)
    {
        Await(stage.Play({BackgroundEpisodeScript{.Id = background, .EffectId = effect}}));
        return Application::Capture();
    };
    for (auto const background : {forest, PlainStage::blueRoom})
    {
        auto const plain = look(background, 0);
        EXPECT_GT(plain.Pixel(0, 0).B, 0) << "the background reaches the corner before any line has zoomed in";
        for (auto const& row : rows)
            EXPECT_EQ(look(background, row->index) == plain, row->path.empty()) << row->path;
    }
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

}
}
