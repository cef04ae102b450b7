#include "foundation/assets/IAssetMgrExtensions.h"

#include "engine/assets/AssetDelivery.h"
#include "engine/assets/TextAsset.h"
#include "engine/drawing/Material.h"
#include "engine/layout/Instantiate.h"
#include "engine/storage/Files.h"
#include "engine/storage/TemporaryFolder.h"
#include "foundation/assets/AssetScope.h"
#include "foundation/assets/AsyncAssetSetter.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Corvelle::AssetManagement
{

using namespace Trellis::Testing;
using namespace IAssetMgrExtensions;

namespace
{

struct IAssetMgrExtensionsTest : testing::Test
{
    IAssetMgrExtensionsTest()
    {
        Files::WriteText(Content / "one.svg", R"(<svg width="1" height="1"/>)");
        Files::WriteText(Content / "two.svg", R"(<svg width="2" height="2"/>)");
        Files::WriteText(Content / "card.xml", R"(<Node name="Card"/>)");
        Files::WriteText(Content / "broken.xml", "<Nonsense/>");
        Files::WriteText(Content / "rain.glsl", "#include \"shared.glsl\"");
        Files::WriteText(Content / "shared.glsl", "");
        Files::WriteText(Content / "prying.glsl", "#include \"../../etc/passwd\"");
        AssetDelivery::UseInPlace(Content.Root());
    }

    std::pair<int, int> PictureReferences() const { return {Assets->RefCount("one"), Assets->RefCount("two")}; }

    LogCapture Log;
    TemporaryFolder Content;
    Owned<ContentAssetMgr> Assets = Make<ContentAssetMgr>();
    Ref<SceneObject> Node = SceneObject::Create("Node");
};

}

TEST_F(IAssetMgrExtensionsTest, AnElementShowsAndHoldsTheAssetOfItsLatestRequestAlone)
{
    auto const picture = Node->Add<RawImage>();
    auto const replaced = SetTextureAsync(Assets, picture, "one");
    EXPECT_TRUE(Await(SetTextureAsync(Assets, picture, "two")));
    EXPECT_EQ(replaced.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(picture->GetTexture()->Width(), 2);
    EXPECT_EQ(PictureReferences(), std::pair(0, 1));

    auto unknown = SetTextureAsync(Assets, picture, "unknown");
    EXPECT_EQ(picture->GetTexture(), nullptr);
    EXPECT_FALSE(Await(std::move(unknown)));
    EXPECT_EQ(PictureReferences(), std::pair(0, 0));

    EXPECT_FALSE(Await(SetTextureAsync(nullptr, picture, "one")));
    EXPECT_FALSE(Await(SetTextureAsync(Assets, nullptr, "one")));
}

TEST_F(IAssetMgrExtensionsTest, AMaterialIsHeldBesideThePictureAndIncludesNothingButContent)
{
    auto const picture = Node->Add<RawImage>();
    auto const image = SceneObject::Create("Image", Node.Get())->Add<Image>();
    ASSERT_TRUE(Await(SetTextureAsync(Assets, picture, "one")));
    ASSERT_TRUE(Await(SetTextureMaterialAsync(Assets, picture, "rain")));
    ASSERT_TRUE(Await(SetSpriteMaterialAsync(Assets, image, "rain")));
    EXPECT_EQ(picture->GetMaterial()->Name(), "rain");
    EXPECT_EQ(picture->GetMaterial(), image->GetMaterial());

    EXPECT_FALSE(Await(SetTextureMaterialAsync(Assets, picture, "prying")));
    EXPECT_THAT(Log.Lines(), testing::ElementsAre(testing::HasSubstr("there is no file")));
    EXPECT_EQ(picture->GetMaterial(), nullptr);
    EXPECT_NE(picture->GetTexture(), nullptr);
    EXPECT_EQ(Assets->RefCount("rain"), 1);
}

TEST_F(IAssetMgrExtensionsTest, DestroyingAnElementReturnsWhatItShowsOrLoadsAndItsCopyReturnsNothing)
{
    auto const showing = SceneObject::Create("Showing", Node.Get())->Add<Image>();
    ASSERT_TRUE(Await(SetSpriteAsync(Assets, showing, "two")));
    EXPECT_EQ(showing->GetSprite()->Size(), (Vec2{2, 2}));
    Duplicate(showing->Node())->Destroy();
    auto const loading = SetTextureAsync(Assets, Node->Add<RawImage>(), "one");
    EXPECT_EQ(PictureReferences(), std::pair(1, 1));

    Node->Destroy();
    Settle();
    EXPECT_EQ(loading.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(PictureReferences(), std::pair(0, 0));
}

TEST_F(IAssetMgrExtensionsTest, EachCloneHoldsItsTemplate)
{
    Node->SetLocalPosition({10, 0, 0});
    auto const first = Instantiate(Assets, "card", Node);
    auto const second = Await(InstantiateAsync(Assets, "card", {3, 4, 0}, 90, Node, {}));
    EXPECT_EQ(first->Parent(), Node.Get());
    EXPECT_EQ(second->WorldPosition(), (Vec3{3, 4, 0}));
    EXPECT_EQ(Assets->RefCount("card"), 2);
    first->Destroy();
    EXPECT_EQ(Assets->RefCount("card"), 1);

    EXPECT_FALSE(Instantiate(Assets, "unknown", Node));
    EXPECT_THROW(Instantiate(Assets, "broken", Node), LayoutError);
    EXPECT_EQ(Assets->RefCount("broken"), 0);

    second->Destroy();
    auto const orphan = InstantiateAsync(Assets, "card", Node, false, {});
    Node->Destroy();
    Settle();
    EXPECT_EQ(orphan.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(Assets->RefCount("card"), 0);
}

TEST_F(IAssetMgrExtensionsTest, ScopesAndReadsReturnExactlyWhatTheyTook)
{
    AssetScope<TextAsset> held(Assets, "card");
    ASSERT_TRUE(Await(std::move(held.Task)));
    {
        AssetScope<Texture> failed(Assets, "card");
        AssetScope<TextAsset> const cancelled(Assets, "card", CancellationToken::Cancelled());
        AssetScope<TextAsset> const leftEarly(Assets, "one");
        EXPECT_EQ(failed.Task.Take(), nullptr);
    }
    EXPECT_EQ(Await(GetTextAsync(Assets, "card")), R"(<Node name="Card"/>)");
    EXPECT_FALSE(Await(GetTextAsync(Assets, "unknown")));
    Settle();
    EXPECT_EQ(Assets->RefCount("card"), 1);
    EXPECT_EQ(Assets->RefCount("one"), 0);

    held.Dispose();
    EXPECT_EQ(Assets->RefCount("card"), 0);
}

}
