/*
 * Loads small assets from a temporary content folder and follows when the manager keeps them or
 * lets them go. A successful load adds a reference and Unload returns one; after the last, an
 * asset whose id matches a cache group is parked there, and otherwise it is released. Weak
 * pointers show the difference, as they expire once nobody holds the asset. The last test switches
 * from the folder in place to a published catalogue and its downloads.
 */
#include "foundation/assets/ContentAssetMgr.h"

#include "engine/assets/AssetDelivery.h"
#include "engine/assets/ContentFolder.h"
#include "engine/assets/TextAsset.h"
#include "engine/drawing/Texture.h"
#include "engine/storage/Files.h"
#include "engine/storage/TemporaryFolder.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Corvelle::AssetManagement
{

using namespace Trellis::Testing;
using testing::ElementsAre;

namespace
{

struct ContentAssetMgrTest : testing::Test
{
    ContentAssetMgrTest()
    {
        // Each file holds its own name, so the text tells which asset was loaded.
        for (auto const* const name : {"plain", "rig1", "rig2", "rig3", "body"})
            Files::WriteText(Content / name, name, Files::Kind::Replaceable);
        AssetDelivery::UseInPlace(Content.Root());
    }

    // Expires when the manager lets the asset go.
    std::weak_ptr<TextAsset> LoadAndUnload(std::string const& id)
    {
        // This shared pointer ends with the call, so afterwards a parked asset lives through its
        // group alone.
        auto const asset = Await(Assets->LoadAssetAsync<TextAsset>(id));
        Assets->Unload(id);
        return asset;
    }

    LogCapture Log;
    TemporaryFolder Content;
    // Ids that start with rig match both patterns but belong to the first group, which holds two.
    // Parked in bodies, which has room for one, they would push out body.
    Owned<ContentAssetMgr> Assets
        = Make<ContentAssetMgr>(std::vector<ContentAssetMgr::CacheGroup>{{"^rig", 2, "rigs"}, {"rig|ody", 1, "bodies"}});
};

}

TEST_F(ContentAssetMgrTest, CallersShareOneAssetUntilTheLastHasUnloadedIt)
{
    auto first = Assets->LoadAssetAsync<TextAsset>("plain");
    auto second = Assets->LoadAssetAsync<TextAsset>("plain");
    // Loads at once while two waits are pending. The three calls share the asset but count one
    // reference each, hence the three Unloads below.
    std::weak_ptr const asset = Assets->LoadAsset<TextAsset>("plain");
    EXPECT_EQ(Await(std::move(first)), asset.lock());
    EXPECT_EQ(Await(std::move(second)), asset.lock());
    Settle();

    Assets->Unload("plain");
    Assets->Unload("plain");
    EXPECT_FALSE(asset.expired());
    Assets->Unload("plain");
    EXPECT_TRUE(asset.expired());

    // One Unload too many changes nothing: the next load counts 1 again.
    Assets->Unload("plain");
    EXPECT_EQ(Assets->LoadAsset<TextAsset>("plain")->Text(), "plain");
    EXPECT_EQ(Assets->RefCount("plain"), 1);
}

TEST_F(ContentAssetMgrTest, ParksInTheFirstMatchingGroupAndEvictsWhatWasParkedLongestAgo)
{
    auto const body = LoadAndUnload("body");
    auto const rig1 = LoadAndUnload("rig1");
    auto const rig2 = LoadAndUnload("rig2");

    std::vector<float> progress;
    // A parked asset is handed out at once, with a single progress report of 1.
    auto again = Assets->LoadAssetAsync<TextAsset>("rig1", {Assets.Get(), [&](float fraction) { progress.push_back(fraction); }}, {});
    ASSERT_TRUE(again.IsDone());
    EXPECT_EQ(again.Take(), rig1.lock());
    EXPECT_THAT(progress, ElementsAre(1));
    // Parks rig1 anew, behind rig2, so rig3 pushes out rig2 although rig1 was loaded first.
    Assets->Unload("rig1");

    auto const rig3 = LoadAndUnload("rig3");
    auto const areParked = [&] { return std::vector{!body.expired(), !rig1.expired(), !rig2.expired(), !rig3.expired()}; };
    EXPECT_THAT(areParked(), ElementsAre(true, true, false, true));
    Assets->Purge("rigs");
    EXPECT_THAT(areParked(), ElementsAre(true, false, false, false));
}

TEST_F(ContentAssetMgrTest, ALoadThatGivesNothingHoldsNothing)
{
    auto const parked = LoadAndUnload("rig1");
    ASSERT_TRUE(Assets->LoadAsset<TextAsset>("plain"));
    // None of these ids leads to a Texture, and rig1 and plain are already present as TextAsset. A
    // failed request must leave no reference behind, keep rig1 in its group and plain at 1.
    for (std::string const id : {" ", "unknown", "rig1", "rig2", "plain"})
    {
        EXPECT_EQ(Await(Assets->LoadAssetAsync<Texture>(id)), nullptr) << id;
        EXPECT_EQ(Assets->LoadAsset<Texture>(id), nullptr) << id;
        EXPECT_EQ(Assets->RefCount(id), id == "plain" ? 1 : 0) << id;
    }
    EXPECT_FALSE(parked.expired());
    EXPECT_TRUE(Assets->LoadAsset<TextAsset>("rig2"));
}

TEST_F(ContentAssetMgrTest, ADestroyedAssetCountsAsNoneAndIsNotHandedOutOfItsGroup)
{
    Files::WriteText(Content / "rig-page.svg", R"(<svg width="4" height="4"/>)");
    // Destroyed while its reference is still held. The next load gives null and adds no reference,
    // so one Unload suffices, and the id then loads afresh instead of coming out of the rigs
    // group.
    Assets->LoadAsset<Texture>("rig-page")->Destroy();
    EXPECT_EQ(Assets->LoadAsset<Texture>("rig-page"), nullptr);
    Assets->Unload("rig-page");
    EXPECT_TRUE(IsAlive(Assets->LoadAsset<Texture>("rig-page")));
}

TEST_F(ContentAssetMgrTest, CancellingEndsOneWaitAndReturnsItsReference)
{
    CancellationTokenSource const source;
    auto const alone = Assets->LoadAssetAsync<TextAsset>("rig1", source.Token());
    auto const cancelled = Assets->LoadAssetAsync<TextAsset>("plain", source.Token());
    auto other = Assets->LoadAssetAsync<TextAsset>("plain");
    source.Cancel();

    EXPECT_TRUE(Await(std::move(other)));
    // A token cancelled beforehand ends the load at once and adds no reference.
    EXPECT_EQ(Assets->LoadAssetAsync<TextAsset>("plain", source.Token()).Status(), TaskStatus::Cancelled);
    EXPECT_EQ(alone.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(cancelled.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(Assets->RefCount("rig1"), 0);
    EXPECT_EQ(Assets->RefCount("plain"), 1);
}

TEST_F(ContentAssetMgrTest, BringsTheShippedContentToAFreshDevice)
{
    TemporaryFolder const published;
    AssetDelivery::SetSource(published.Root());
    Await(Assets->InitializeAsync());
    // Nothing is published yet: a missing catalogue comes back as an error result, whereas
    // cancelling throws.
    EXPECT_THAT(Await(Assets->UpdateCatalogAsync({})).Error(), testing::HasSubstr("catalog.json"));
    EXPECT_THROW(Await(Assets->UpdateCatalogAsync(CancellationToken::Cancelled())), OperationCanceled);

    auto const catalog = ContentFolder::Publish(Paths::Content(), published.Root());
    ASSERT_TRUE(Await(Assets->UpdateCatalogAsync({})).IsOk());
    auto const files = Await(Assets->GetDownloadRequiredFilesAsync({})).Value();
    EXPECT_EQ(files.size(), catalog.Bundles().size());
    for (auto const& file : files)
        EXPECT_TRUE(Await(Assets->DownloadAsync(file.Id, {}, {})).IsOk());

    EXPECT_THAT(Await(Assets->GetDownloadRequiredFilesAsync({})).Value(), testing::IsEmpty());
    EXPECT_FALSE(Await(Assets->DownloadAsync("unknown", {}, {})).IsOk());
    // With the source gone, the load has to be served from what was downloaded.
    Files::Remove(published.Root());
    EXPECT_EQ(Assets->LoadAsset<TextAsset>("Music/night")->Content, Files::Read(Paths::Content() / "Music/night.ogg"));
}

}
