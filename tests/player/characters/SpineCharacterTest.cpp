/*
 * Loads a rigged character through a real engine and asset manager, then checks its state, the
 * pixels of the captured screen and the reference counts of its rig. Tests fill in the metadata
 * first, since loading hands it to the engine's registries; after that they change the character
 * through its asynchronous methods and read the result from the skeleton animation below its node.
 * Some changes are awaited to their end, others only started, so that a later call meets one that
 * is still under way.
 */
#include "player/characters/SpineCharacter.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/host/Application.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "foundation/tables/SpinePartsTable.h"
#include "player/Engine.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "player/characters/SpineCharacterMetadata.h"
#include "player/clocks/TimeProvider.h"
#include "player/stage/CharacterManager.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Pixels.h"

namespace Plumvine::Episode
{

using namespace Trellis::Testing;

namespace
{

constexpr auto rigPath = "FBody/Bone_SkeletonData";
constexpr auto headPath = "FBody/Head_F01_SkeletonData";

std::shared_ptr<SpinePartsTableRowData> Row(PartsType type, std::string path, std::vector<std::string> clippingNames = {})
{
    auto row = std::make_shared<SpinePartsTableRowData>();
    row->partsType = type;
    row->path = std::move(path);
    row->clippingNames = std::move(clippingNames);
    return row;
}

class SpineCharacterTest : public testing::Test
{
protected:
    // Returns the load without waiting for it, so a test can act while it is under way. The assets
    // must be initialised before the engine is set up with them, and parts must be in the metadata
    // before this call.
    Task<Ref<ICharacter>> StartLoading()
    {
        StageRegistries registries;
        registries.CharacterRegistry.Add(metadata);
        Await(assets->InitializeAsync());
        Await(engine->SetupAsync(Camera::Main(), EngineTimeProvider::Instance(), assets, nullptr, nullptr, registries));
        return engine->GetService<ICharacterManager>()->LoadAsync(metadata.Id);
    }

    void Load()
    {
        character = Await(StartLoading()).As<SpineCharacter>();
        figure = character->Node().Find<Spine::CorvelleSkeletonAnimation>();
    }

    // Null when the slot shows nothing, which the hat test relies on; the slot itself has to exist
    // in the rig, because the result of the search is followed unchecked.
    Attachment const* Shown(std::string_view slot) const { return figure->GetSkeleton()->FindSlot(slot)->Shown(); }
    std::string const& Motion() const { return figure->Track(0).Current()->Clip->Name; }

    // Declared ahead of everything that loads from it, so it is destroyed after the other members.
    Owned<AssetManagement::ContentAssetMgr> assets = Make<AssetManagement::ContentAssetMgr>();
    Ref<Engine> engine = Instantiate<Engine>(Engine::layoutPath);
    SpineCharacterMetadata metadata{7, "서윤", rigPath};
    Ref<SpineCharacter> character;
    Ref<Spine::CorvelleSkeletonAnimation> figure;
};

}

TEST_F(SpineCharacterTest, StartsHiddenThenStandsLoweredScaledAndTintedOnTheStage)
{
    Platform::Get().SetScreenSize({192, 108});
    metadata.AddPart(Row(PartsType::Head, headPath), {{red, red}});
    Load();
    EXPECT_FALSE(character->IsVisible());
    EXPECT_FALSE(character->LacksAsset());
    EXPECT_NEAR(character->PositionYOffset(), engine->GetConfiguration().FocusYOffsetOrigin, 0.01f);
    EXPECT_EQ(Application::Capture(), Bitmap({192, 108}, Color::Black()));

    Await(character->ChangeVisibilityAsync(true, {}));
    Await(character->ChangeScaleAsync({1.1f, 1.1f, 1}, {}));
    // The first vector is what Position() reports, the second is where the figure is drawn: the
    // pixel below is looked up at x = 2, not 9, which at 1.3 * 10 pixels per unit is 26 pixels
    // right of the centre column 96.
    Await(character->ChangePositionAsync({9, 0, 0}, {2, 0, 0}, {}));
    Await(character->ChangeTintColorAsync({0.5f, 0.5f, 0.5f, 1}, {}));
    auto const& configuration = engine->GetConfiguration();
    auto const scale = 1.1f * configuration.SpineCharacterScaleRatio;
    EXPECT_FLOAT_EQ(character->Scale().Y, scale);
    EXPECT_EQ(character->Position(), (Vec3{9, 0, 0}));

    // The forehead lies 14.5 units above the rig's origin, which is lowered; the stage starts at a zoom of 1.3.
    auto const forehead = Vec2{2, (14.5f + configuration.SpineCharacterYOffset) * scale} * 1.3f * 10;
    // Rows of the capture count downwards, so the height is subtracted from the middle row 54. The
    // red dye multiplied by the tint of 0.5 gives half red.
    EXPECT_THAT(Application::Capture().Pixel(96 + static_cast<int>(forehead.X), 54 - static_cast<int>(forehead.Y)),
        LooksLike(Color{0.5f, 0, 0, 1}));
}

TEST_F(SpineCharacterTest, APartWithoutADyeOrAnAssetLeavesTheOthersAsTheyAre)
{
    metadata.AddPart(Row(PartsType::Head, headPath), std::nullopt);
    // This path has no asset behind it, which sets LacksAsset() but must not keep the hat after it
    // from being equipped.
    metadata.AddPart(Row(PartsType::Ear, "Common/Lost_SkeletonData"), {{blue, blue}});
    metadata.AddPart(Row(PartsType::Hat, "Common/Hat_001_SkeletonData", {"", "hatClipping"}), {{green, green}});
    Load();

    EXPECT_TRUE(character->LacksAsset());
    // A part that comes without a dye falls back to the default skin shadow.
    EXPECT_EQ(Shown("HeadS")->Dye, Spine::CorvelleSkeletonAnimation::defaultSkinShadow);
    EXPECT_EQ(Shown("Hat")->Dye, green);
    EXPECT_TRUE(Shown("hatClipping"));
    EXPECT_FALSE(Shown("hatClipping_back"));
}

TEST_F(SpineCharacterTest, ASecondWearerOfLoadedPartsDrawsWithTheSameTextures)
{
    metadata.AddPart(Row(PartsType::Head, headPath), {{red, red}});
    Load();
    auto const twin = SceneObject::Create("Twin")->Add<Spine::CorvelleSkeletonAnimation>();
    twin->SetBone(figure->GetSkeleton()->Rig());
    twin->Equip(PartsType::Head, Shown("Head")->Source, green, green);
    // The figure is still hidden from loading and has to be shown before its textures can be
    // collected.
    figure->SetVisible(true);

    auto const texturesOf = [](SkeletonAnimation& wearer)
    {
        RenderTarget target({40, 40});
        target.Frame({-20, -20, 40, 40});
        wearer.Paint(target.Painter());
        std::set<std::shared_ptr<Texture>> textures;
        for (auto const& batch : target.Painter().List().Batches)
            textures.insert(batch.Picture);
        return textures;
    };
    // Contains(NotNull) keeps two wearers that draw no texture at all from passing as equal.
    EXPECT_THAT(texturesOf(*twin), testing::AllOf(testing::Contains(testing::NotNull()), testing::Eq(texturesOf(*figure))));
}

TEST_F(SpineCharacterTest, TheLastTintOfAFrameCountsAndHidingReturnsToIdle)
{
    Load();
    CancellationTokenSource skipped;
    skipped.Cancel();
    Trellis::Run(character->ChangeTintColorAsync(red, {}));
    // The token is cancelled beforehand, so green applies at once while red is still pending. The
    // frames stepped afterwards show that the older change does not come back over it.
    Trellis::Run(character->ChangeTintColorAsync(green, skipped.Token()));
    EXPECT_EQ(figure->TintColor(), green);
    StepFrames();
    EXPECT_EQ(figure->TintColor(), green);

    Await(character->ChangeAnimationAsync("", "Ani_Wave_001_Loop", "", 0, {}));
    EXPECT_EQ(Motion(), "Ani_Wave_001_Loop");
    Await(character->ChangeVisibilityAsync(false, {}));
    EXPECT_EQ(Motion(), "Ani_Standing_001_Loop");
}

// No frame passes between the two calls, so showing the character has to apply the pending tint
// itself; otherwise it would be seen for a moment in its former colour.
TEST_F(SpineCharacterTest, NeverEntersInAnOldTint)
{
    Load();
    Trellis::Run(character->ChangeTintColorAsync(red, {}));
    Trellis::Run(character->ChangeVisibilityAsync(true, {}));
    EXPECT_EQ(figure->TintColor(), red);
}

TEST_F(SpineCharacterTest, TeardownGivesTheAssetsBackAndEndsAllChanges)
{
    Load();
    EXPECT_EQ(assets->RefCount(rigPath), 1);
    Trellis::Run(character->ChangeTintColorAsync(red, {}));
    character->Teardown();
    // Awaiting shows that a change asked for after the teardown still ends, though without effect.
    // The red tint started before it must not arrive either, hence white below.
    Await(character->ChangeVisibilityAsync(true, {}));
    StepFrames();

    EXPECT_EQ(assets->RefCount(rigPath), 0);
    EXPECT_FALSE(figure->HasRig());
    EXPECT_FALSE(character->IsVisible());
    EXPECT_EQ(figure->TintColor(), Color::White());
}

TEST_F(SpineCharacterTest, ClosingTheStageWhileItLoadsLeavesNothingBehind)
{
    auto const load = StartLoading();
    // The load is cut off before it can deliver a character. It has to end as cancelled, and any
    // reference to the rig taken on the way must be returned.
    engine->Node().Destroy();
    Settle();
    EXPECT_EQ(load.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(assets->RefCount(rigPath), 0);
}

}
