/*
 * Checks that loaders take and return references to assets correctly, by reading the asset
 * manager's counts. Requests are left pending on purpose, so that further requests and unloading
 * can overlap with them. A single loader holds at most one reference for its path, and a loader
 * for several paths keeps its results in the order of those paths.
 */
#include "player/loading/ResourceLoader.h"

#include "engine/assets/TextAsset.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

namespace Plumvine::Episode
{
namespace
{

using namespace Trellis::Testing;
using testing::ElementsAre;
using testing::IsNull;
using testing::NotNull;

class ResourceLoaderTest : public testing::Test
{
protected:
    ResourceLoaderTest() { Await(assets->InitializeAsync()); }

    std::string const rain = "Effects/rain";
    std::string const snow = "Effects/snow";
    // Each of these three is built from the one before, so they are destroyed in reverse.
    Owned<AssetManagement::ContentAssetMgr> assets = Make<AssetManagement::ContentAssetMgr>();
    Owned<ResourceProvider> provider = Make<ResourceProvider>(assets);
    Owned<SingleResourceLoader<TextAsset>> loader = Make<SingleResourceLoader<TextAsset>>(provider, rain);
};

TEST_F(ResourceLoaderTest, HoldsOneReferenceHoweverOftenItIsAsked)
{
    auto first = loader->LoadAsync();
    auto const asset = Await(loader->LoadAsync());
    ASSERT_TRUE(asset);
    EXPECT_EQ(first.Take(), asset);
    // Take without waiting works because the asset is already there.
    EXPECT_EQ(loader->LoadAsync().Take(), asset);
    EXPECT_EQ(assets->RefCount(rain), 1);

    loader->UnloadAll();
    EXPECT_EQ(assets->RefCount(rain), 0);
}

TEST_F(ResourceLoaderTest, GivesBackWhatArrivesAfterUnloadingUnlessItIsWantedAgain)
{
    auto unwanted = loader->LoadAsync();
    loader->UnloadAll();
    EXPECT_FALSE(Await(std::move(unwanted)));
    EXPECT_EQ(assets->RefCount(rain), 0);

    auto revived = loader->LoadAsync();
    loader->UnloadAll();
    EXPECT_TRUE(Await(loader->LoadAsync()));
    // The renewed request rescues the earlier one too: both receive the asset, for one reference.
    EXPECT_TRUE(revived.Take());
    EXPECT_EQ(assets->RefCount(rain), 1);
}

TEST_F(ResourceLoaderTest, KeepsThePlacesOfBlankPaths)
{
    auto several = Make<MultipleResourceLoader<TextAsset>>(provider, std::vector<std::string>{rain, " ", snow});
    // The blank path yields null in its place, so snow stays at index 2.
    EXPECT_THAT(Await(several->LoadAsync()), ElementsAre(NotNull(), IsNull(), NotNull()));
    several.Reset();
    EXPECT_EQ(assets->RefCount(rain) + assets->RefCount(snow), 0);
}

}
}
