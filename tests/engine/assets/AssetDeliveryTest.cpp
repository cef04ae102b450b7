/*
 * Publishes a small content folder of two texts and a song, then checks how it is downloaded,
 * cached, updated and refused when damaged. SetUp writes the content, publishes it and launches; a
 * test then calls Update to get a catalog before it loads or downloads. Tests of the fixture run
 * twice, once with the published folder as the source and once with a scripted server that reads
 * the same folder. The tests at the end publish nothing: they check the rules of a content folder,
 * the log of a failed load and the sizes of pictures.
 */
#include "engine/assets/AssetDelivery.h"

#include "engine/assets/AssetHandle.h"
#include "engine/assets/ContentFolder.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Ascii.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Texture.h"
#include "engine/storage/DownloadCache.h"
#include "engine/storage/Files.h"
#include "engine/storage/TemporaryFolder.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/ScriptedServer.h"

#include <gmock/gmock.h>

namespace Trellis::Testing
{

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;

namespace
{

// The status is checked straight after the call, so a load has to begin as Loading even when its
// bundle is in the cache already. A failed load ends the wait too and comes back as null.
template<class T>
std::shared_ptr<T> Load(std::string key)
{
    auto const handle = AssetHandle::Load<T>(std::move(key));
    EXPECT_EQ(handle.Status(), AssetStatus::Loading);
    Await(handle.WaitAsync());
    // The type of the handle depends on T, so Result needs the word template before it to be
    // parsed as one.
    return handle.template Result<T>();
}

std::string LoadText(std::string key)
{
    auto const asset = Load<TextAsset>(std::move(key));
    return asset ? std::string(asset->Text()) : "(none)";
}

enum class SourceKind
{
    Folder,
    Address,
};

struct AssetDeliveryTest : testing::TestWithParam<SourceKind>
{
    void SetUp() override
    {
        Files::WriteText(Content / "Bundles.xml", R"(<Bundles>
            <Bundle name="texts"><Folder path="Texts"/></Bundle>
            <Bundle name="music"><Folder path="Music" keys=""/></Bundle></Bundles>)");
        Files::WriteText(Content / "Texts/a.txt", "first");
        Files::WriteText(Content / "Texts/b.txt", "second");
        Files::WriteText(Content / "Music/song.ogg", std::string(songSize, 'm'));
        Server.OnAnyOther(
            [this](ScriptedServer::Request const& request)
            {
                // The target starts with a slash, which has to go: std::filesystem takes
                // "/catalog.json" as a path from the root and not as one below the folder.
                auto const bytes = Files::ReadIfExists(Published / request.Target.substr(1));
                return bytes ? ScriptedServer::Reply{.Body = std::string(AsText(*bytes))} : ScriptedServer::Reply{.Status = 404};
            });
        Publish();
        Launch();
    }

    // Bundle 0 is that of the texts, the first in Bundles.xml. Its file name is read again at each
    // publishing, so TextsBundle stays right whatever new bytes do to the name.
    void Publish() { TextsBundle = ContentFolder::Publish(Content.Root(), Published.Root()).Bundles().at(0).FileName(); }

    // Stands for a new start of the app. Shutdown comes first, to end the delivery of the launch
    // before; the cache on disk outlives it, so a second launch knows the catalog and bundles of
    // the first.
    void Launch()
    {
        Shutdown();
        AssetDelivery::SetSource(GetParam() == SourceKind::Folder ? Published.Root().string() : Server.Address());
        Await(AssetDelivery::InitializeAsync());
    }

    // Tells whether the check found a new version, but updates the catalog in either case. Being
    // static, it can be passed as a plain callable where a test expects it to throw.
    static bool Update()
    {
        auto const version = Await(AssetDelivery::CheckForUpdateAsync());
        Await(AssetDelivery::UpdateCatalogAsync());
        return version.has_value();
    }

    // One size for each key of the label, texts before music, where 0 means that nothing is left
    // to fetch. Before the first Update the label has no keys, so the list is empty.
    static std::vector<uint64_t> MissingSizes()
    {
        std::vector<uint64_t> sizes;
        for (auto const& key : Await(AssetDelivery::KeysOfLabelAsync("default")))
            sizes.push_back(Await(AssetDelivery::DownloadSizeAsync(key)));
        return sizes;
    }

    // Large enough that copying it from a folder reports at least one fraction between 0 and 1.
    static constexpr size_t songSize = 2'500'000;

    TemporaryFolder Content;
    TemporaryFolder Published;
    // The server's handler reads Published, so the server is declared after the folder and
    // destroyed before it.
    ScriptedServer Server;
    std::string TextsBundle;
};

}

INSTANTIATE_TEST_SUITE_P(From, AssetDeliveryTest, testing::Values(SourceKind::Folder, SourceKind::Address),
    [](auto const& info) { return info.param == SourceKind::Folder ? "Folder" : "Address"; });

// The texts are 5 + 6 = 11 bytes at first. With "changed" in place of "first" they are 7 + 6 = 13,
// while the song keeps its bytes and so stays at 0 after the update.
TEST_P(AssetDeliveryTest, DownloadsOnceAndAfterAnUpdateOnlyWhatHasChanged)
{
    EXPECT_THAT(MissingSizes(), IsEmpty());
    EXPECT_TRUE(Update());
    EXPECT_THAT(MissingSizes(), ElementsAre(11, songSize));

    auto const owner = Make<Object>();
    std::vector<float> progress;
    Await(AssetDelivery::DownloadAsync("song", {owner.Get(), [&](float fraction) { progress.push_back(fraction); }}));
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    EXPECT_EQ(progress.front(), 0);
    EXPECT_EQ(progress.back(), 1);
    // From the server, a 0 followed by a 1 is enough.
    if (GetParam() == SourceKind::Folder)
        EXPECT_THAT(progress, testing::Contains(AllOf(testing::Gt(0), testing::Lt(1))));
    Await(AssetDelivery::DownloadAsync("texts.bundle"));

    Files::WriteText(Content / "Texts/a.txt", "changed");
    Publish();
    Launch();
    // A launch keeps to the catalog it has, so "first" is still served from the cache although
    // "changed" is published already.
    EXPECT_THAT(MissingSizes(), ElementsAre(0, 0));
    EXPECT_EQ(LoadText("Texts/a"), "first");

    EXPECT_TRUE(Update());
    EXPECT_FALSE(Update());
    EXPECT_THAT(MissingSizes(), ElementsAre(13, 0));
    EXPECT_EQ(LoadText("Texts/a"), "changed");
    EXPECT_EQ(LoadText("Texts/b"), "second");
    // The sum has no room for the old 11 bytes: the update has to drop the bundle that it
    // replaces. Publishing cleans up likewise, leaving the catalog and two bundles.
    EXPECT_EQ(DownloadCache::SpaceOccupied(), 13 + songSize);
    EXPECT_EQ(Files::List(Published.Root()).size(), 3);
}

// Both texts lie in one bundle, so releasing the first handle must not end the download that the
// second still waits for. The song has no other load, so its download ends with the release and
// its size is still missing in full.
TEST_P(AssetDeliveryTest, LoadsShareADownloadWhichEndsWithTheLastOfThem)
{
    Update();
    auto abandoned = AssetHandle::Load<TextAsset>("song");
    auto first = AssetHandle::Load<TextAsset>("Texts/a");
    auto const second = AssetHandle::Load<TextAsset>("Texts/b");
    StepFrames();
    abandoned.Release();
    first.Release();
    Settle();

    EXPECT_EQ(second.Result<TextAsset>()->Text(), "second");
    EXPECT_EQ(second.Result<Texture>(), nullptr);
    EXPECT_THAT(MissingSizes(), ElementsAre(0, songSize));
    // The count is 0 for the folder, which sends no requests, and at most 1 for the server.
    EXPECT_LE(std::ranges::count(Server.RequestLines(), "GET /" + TextsBundle), 1);
}

// The task is started before the blocking call and awaited after it, so it would never end if
// WaitForCompletion finished the load without waking other waiters. Both have to see the same
// asset object.
TEST_P(AssetDeliveryTest, ABlockingWaitDownloadsTooAndEndsOtherWaits)
{
    Update();
    auto const handle = AssetHandle::Load<TextAsset>("Texts/b");
    auto waiting = handle.WaitAsync();
    handle.WaitForCompletion();
    auto const asset = handle.Result<TextAsset>();
    ASSERT_TRUE(asset);
    EXPECT_EQ(asset->Text(), "second");

    Await(std::move(waiting));
    Settle();
    EXPECT_EQ(handle.Result<TextAsset>(), asset);
}

TEST_P(AssetDeliveryTest, AWrongBundleIsNeverStoredAndOneDamagedLaterIsFetchedAgain)
{
    Update();
    auto const download = [] { Await(AssetDelivery::DownloadAsync("Texts/a")); };
    // The first has the right length of 11 and one wrong letter, so only a check of the content
    // can refuse it; the second is too short.
    for (auto const* const bytes : {"firstsecont", "first"})
    {
        Files::WriteText(Published / TextsBundle, bytes);
        EXPECT_THAT(download, ThrowsMessage<std::runtime_error>(HasSubstr(TextsBundle)));
    }
    Files::Remove(Published / TextsBundle);
    EXPECT_THAT(download, ThrowsMessage<std::runtime_error>(HasSubstr(TextsBundle)));
    EXPECT_EQ(DownloadCache::SpaceOccupied(), 0);

    Publish();
    // Damage planted in the cache has the right size and shows only when it is read. The first
    // load fails with one line in the log, and the next one downloads the bundle again.
    Files::WriteText(DownloadCache::Folder() / TextsBundle, "firstsecont");
    LogCapture const log;
    EXPECT_EQ(LoadText("Texts/b"), "(none)");
    EXPECT_EQ(LoadText("Texts/b"), "second");
    EXPECT_THAT(log.Lines(), ElementsAre(AllOf(HasSubstr("Texts/b"), HasSubstr("damaged"))));
}

// Each case changes one thing in a good catalog and expects a complaint that names it. The offset
// 18446744073709551615 is the largest of 64 bits: adding the size 6 wraps round to 5, which a
// check of the plain sum would let pass. Offset 4 with size 6 still fits into 11 bytes, so only
// the version gives that edit away.
TEST_P(AssetDeliveryTest, ABrokenCatalogIsRefusedAndTheLastGoodOneStays)
{
    Update();
    struct Case
    {
        std::string_view From, To, Complaint;
    };
    auto const good = Files::ReadText(Published / "catalog.json");
    for (auto const& [from, to, complaint] : std::initializer_list<Case>{
             {R"("name":"texts")", R"("name":"../../texts")", "bundle name"},
             {R"("hash":")", R"("hash":"/../)", "hexadecimal"},
             {"Texts/a.txt", "../a.txt", "outside the content"},
             {R"("offset":5)", R"("offset":18446744073709551615)", "outside its bundle"},
             {R"("key":"Texts/b")", R"("key":"Texts/a")", "twice"},
             {R"("key":"Texts/b")", R"("key":"Texts/c")", "version"},
             {R"("offset":5)", R"("offset":4)", "version"},
             {R"("size":11)", R"("size":12)", "version"},
             {R"("size":11)", R"("size":[])", "bundles[0].size"},
             {R"("format":1)", R"("format":2)", "format"},
             {"]}]}", "", "broken"},
         })
    {
        Files::WriteText(Published / "catalog.json", ReplaceAll(good, from, to));
        EXPECT_THAT(Update, ThrowsMessage<AssetError>(AllOf(HasSubstr("catalog.json"), HasSubstr(complaint)))) << to;
    }
    EXPECT_EQ(LoadText("Texts/a"), "first");
}

TEST(ContentFolder, NamesThePlaceOfAMistakeInItsRules)
{
    TemporaryFolder const content;
    Files::WriteText(content / "Texts/a.txt", "");
    for (auto const& [rules, complaint] :
        {std::pair("<Bundles>\n<Bundle name='a'>\n</Bundles>", "Bundles.xml:3"),
            {"<Bundles><Bundle name='a'>\n<Folder path='Texts' sacle='2'/></Bundle></Bundles>", "Bundles.xml:2: <Folder> has no attribute"},
            {"<Bundles><Bundle name='a'><Folder path='Texts' scale='0'/></Bundle></Bundles>", "above 0"},
            {"<Bundles><Bundle name='a'><Folder path='Text'/></Bundle></Bundles>", "no folder that holds Texts/a.txt"}})
    {
        Files::WriteText(content / "Bundles.xml", rules);
        EXPECT_THAT([&] { ContentFolder::Scan(content.Root()); }, ThrowsMessage<AssetError>(HasSubstr(complaint)));
    }
}

// ElementsAre with one matcher demands exactly one line for each key, so a failure that is logged
// at two levels would not pass.
TEST(AssetHandle, AFailedLoadLogsOneErrorThatNamesTheAsset)
{
    TemporaryFolder const content;
    Files::WriteText(content / "broken.png", "no picture");
    Files::WriteText(content / "huge.svg", R"(<svg width="1e9" height="1e9"/>)");
    AssetDelivery::UseInPlace(content.Root());
    for (auto const* const key : {"broken", "huge", "unknown", "content.bundle"})
    {
        LogCapture const log;
        EXPECT_EQ(Load<Texture>(key), nullptr);
        EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr(key)));
    }
}

TEST(ShippedContent, PicturesHaveTheSizesThatLayoutsAndTheStageCountOn)
{
    for (auto const& [key, size] :
        std::initializer_list<std::pair<char const*, PixelSize>>{{"Covers/moon", {476, 680}}, {"Backgrounds/cafe", {1160, 740}},
            {"Backgrounds/cafe_Thumbnail", {464, 296}}, {"Illustrations/warm-cup_Thumbnail", {464, 296}}, {"FBody/Bone", {798, 186}},
            {"Thumbnail/Back_001", {256, 256}}, {"EventBanner_Open", {920, 400}}, {"Shop/coin", {104, 104}},
            {"Shop/pass-no-ads-7", {320, 256}}, {"Titles/moon/moon", {560, 560}}, {"Titles/moon_Thumbnail", {480, 270}}})
    {
        auto const texture = Load<Texture>(key);
        ASSERT_TRUE(texture) << key;
        EXPECT_EQ(texture->Size(), size) << key;
    }
    // A sibling is looked up in the folder of the asset it is asked from, and its key loses the
    // extension.
    EXPECT_EQ(AssetDelivery::OpenBlocking("FBody/Bone_SkeletonData").Sibling("Bone.svg").Key(), "FBody/Bone");
}

}
