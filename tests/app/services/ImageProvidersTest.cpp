#include "app/services/images/EpisodeBackgroundProvider.h"
#include "app/services/images/FileImageProvider.h"
#include "app/services/images/S3ImageProvider.h"
#include "app/services/images/TableAssetProviders.h"
#include "engine/drawing/Bitmap.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Frame.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/ScriptedServer.h"
#include "tests/foundation/support/ShippedData.h"

#include <gmock/gmock.h>
#include <set>
#include <thread>

namespace Plumvine::Services
{

namespace
{

using namespace Trellis::Testing;
using AssetManagement::ContentAssetMgr;

// Pictures are told apart by their width.
ScriptedServer::Reply Picture(int width, std::string cacheControl = "no-store")
{
    return {.Body = std::string(AsText(Bitmap({width, 2}, Color::White()).EncodePng())),
        .Headers = {{"Cache-Control", std::move(cacheControl)}}};
}

class S3Images : public testing::Test
{
protected:
    Task<std::shared_ptr<Texture>> Fetch(std::string_view target, CancellationToken token = {})
    {
        return m_provider->Fetch(m_server.Address(target), std::move(token));
    }

    ScriptedServer m_server;
    std::shared_ptr<Texture> m_default = Texture::Create(Bitmap({1, 1}));
    Owned<S3ImageProvider> m_provider = Make<S3ImageProvider>(ServerConfiguration(), 2, m_default);
};

TEST_F(S3Images, ShareOneDownloadThatOutlivesItsFirstCaller)
{
    m_server.On("/a", Picture(5));
    CancellationTokenSource const source;
    auto first = Fetch("/a", source.Token());
    auto second = Fetch("/a");
    auto third = Fetch("/a");
    source.Cancel();

    EXPECT_EQ(Await(std::move(first)), m_default);
    auto const texture = Await(std::move(second));
    EXPECT_EQ(texture->Width(), 5);
    EXPECT_EQ(Await(std::move(third)), texture);
    EXPECT_EQ(m_server.Requests().size(), 1);
}

TEST_F(S3Images, ComeAtOnceFromTheCacheAndAreRepaintedWhenChanged)
{
    m_server.On("/a", {Picture(5), Picture(7)});
    auto const texture = Await(Fetch("/a"));

    auto again = Fetch("/a");
    ASSERT_TRUE(again.IsDone());
    EXPECT_EQ(again.Take(), texture);
    Settle();
    EXPECT_EQ(texture->Width(), 7);
}

TEST_F(S3Images, AreNotDecodedAgainWhenTheHttpCacheAnswers)
{
    m_server.On("/a", Picture(5, "max-age=3600"));
    auto const texture = Await(Fetch("/a"));
    Settle();
    texture->Repaint(Bitmap({9, 9}));
    Await(Fetch("/a"));
    Settle();
    EXPECT_EQ(texture->Width(), 9);
}

TEST_F(S3Images, AreDestroyedWhenUsedLongestAgo)
{
    m_server.OnAnyOther([](auto const&) { return Picture(5); });
    auto const a = Await(Fetch("/a"));
    auto const b = Await(Fetch("/b"));
    Await(Fetch("/a"));
    Settle();
    Await(Fetch("/c"));

    EXPECT_TRUE(IsAlive(a));
    EXPECT_FALSE(IsAlive(b));
    EXPECT_EQ(Await(Fetch("/b"))->Width(), 5);
}

TEST_F(S3Images, KeepToTheirBudgetAndSpareThoseThatAreHeld)
{
    constexpr int64_t bytesEach = int64_t{100} * 1 * 4;
    m_provider = Make<S3ImageProvider>(ServerConfiguration(), 50, m_default, PictureBudget{.MaxSide = 100, .CacheBytes = 2 * bytesEach});
    m_server.OnAnyOther([](auto const&) { return Picture(400); });
    auto const held = Await(Fetch("/held"));
    EXPECT_EQ(held->Size(), (PixelSize{100, 1}));
    std::weak_ptr const dropped = Await(Fetch("/dropped"));
    auto const second = Await(Fetch("/second"));
    EXPECT_TRUE(IsAlive(held));
    EXPECT_TRUE(dropped.expired());

    auto const third = Await(Fetch("/third"));
    EXPECT_FALSE(IsAlive(held));
    EXPECT_TRUE(IsAlive(second) && IsAlive(third));

    m_server.On("/huge", ScriptedServer::Reply{.Body = std::string(AsText(Bitmap({4097, 4096}).EncodePng()))});
    EXPECT_EQ(Await(Fetch("/huge")), m_default);
}

TEST_F(S3Images, ArriveOneAFrame)
{
    m_server.OnAnyOther([](auto const&) { return Picture(5); });
    std::vector<Task<std::shared_ptr<Texture>>> fetches;
    for (int index = 0; index < 8; ++index)
        fetches.push_back(Fetch(fmt::format("/{}", index)));

    int64_t arrived = 0;
    StepUntil(
        [&]
        {
            auto const now = std::ranges::count_if(fetches, [](auto const& fetch) { return fetch.IsDone(); });
            EXPECT_LE(now - std::exchange(arrived, now), 1);

            // Slow frames let several downloads finish between two of them.
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            return arrived == std::ssize(fetches);
        });
}

TEST_F(S3Images, GiveTheDefaultForEveryFailure)
{
    m_server.On("/text", ScriptedServer::Reply{.Body = "no picture"});
    for (auto const& [address, errors] : std::vector<std::pair<std::string, size_t>>{{"", 0}, {" \t", 0}, {m_server.Address("/text"), 0},
             {m_server.Address("/missing?key=hidden"), 1}, {"no address", 1}, {"file:///etc/hostname", 1}})
    {
        LogCapture const log;
        EXPECT_EQ(Await(m_provider->Fetch(address)), m_default) << address;
        EXPECT_EQ(log.Lines().size(), errors) << address;
        EXPECT_THAT(log.Lines(), testing::Each(testing::Not(testing::HasSubstr("hidden"))));
    }
    EXPECT_EQ(Await(Fetch("/a", CancellationToken::Cancelled())), m_default);
    EXPECT_EQ(m_server.Requests().size(), 2);
}

TEST(TableImages, ReturnTheirAssetsWhenEvictedOrDisposed)
{
    auto const& table = Testing::LoadShippedData().Tables->BackgroundTable();
    auto const assets = Make<ContentAssetMgr>();
    auto provider = Make<EpisodeBackgroundProvider>(
        Make<BackgroundImageProvider>(table, assets, 1), Make<BackgroundThumbnailProvider>(table, assets, 50));

    auto pending = provider->Fetch(BackgroundProviderType::Image, 101);
    auto const image = Await(provider->Fetch(BackgroundProviderType::Image, 101));
    EXPECT_EQ(Await(std::move(pending)), image);
    EXPECT_EQ(assets->RefCount(table[101]->path), 1);
    EXPECT_LT(Await(provider->Fetch(BackgroundProviderType::Thumbnail, 101))->Width(), image->Width());

    Await(provider->Fetch(BackgroundProviderType::Image, 102));
    EXPECT_EQ(assets->RefCount(table[101]->path), 0);
    EXPECT_EQ(assets->RefCount(table[101]->path + "_Thumbnail"), 1);

    provider.Reset();
    EXPECT_EQ(assets->RefCount(table[102]->path), 0);
    EXPECT_EQ(assets->RefCount(table[101]->path + "_Thumbnail"), 0);
}

TEST(TableImages, AreNoneWithoutARowOrAfterACancellation)
{
    auto const& table = Testing::LoadShippedData().Tables->CoverImageTable();
    auto const assets = Make<ContentAssetMgr>();
    auto const provider = Make<TemplateCoverImageProvider>(table, assets, 50);
    LogCapture const log;

    EXPECT_EQ(Await(provider->Fetch(4711)), nullptr);
    EXPECT_EQ(Await(provider->Fetch(1, CancellationToken::Cancelled())), nullptr);
    auto pending = provider->Fetch(1);
    provider->Dispose();
    EXPECT_EQ(Await(std::move(pending)), nullptr);
    Settle();
    EXPECT_EQ(assets->RefCount(table[1]->path), 0);
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
    EXPECT_TRUE(IsAlive(Await(provider->Fetch(1))));
}

TEST(FileImages, LoadAtFullSizeAndAreDestroyedWhenEvicted)
{
    auto const folder = Paths::Data();
    Files::Write(folder / "a.png", Bitmap({30, 20}, Color::White()).EncodePng());
    Files::Write(folder / "b.jpg", Bitmap({8, 8}, Color::White()).EncodeJpeg(90));
    Files::WriteText(folder / "text.png", "no picture");
    auto const provider = Make<FileImageProvider>(1);

    auto const first = Await(provider->Fetch(folder / "a.png"));
    for (auto const& path : {folder / "missing.png", folder / "text.png", folder, Path()})
        EXPECT_EQ(Await(provider->Fetch(path)), nullptr) << path;
    EXPECT_EQ(first->Size(), (PixelSize{30, 20}));
    EXPECT_EQ(Await(provider->Fetch(folder / "b.jpg"))->Width(), 8);
    EXPECT_FALSE(IsAlive(first));
}

}

}
