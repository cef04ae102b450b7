/*
 * Checks how stage objects are registered, made and loaded, and what a playback does when one of
 * them cannot be had. The registry and manager tests work on local entries; the illustration tests
 * let a scripted server answer the download of an uploaded picture. WithUpload puts the server's
 * address into the plain registries, and the log lines show which script line was given up.
 */
#include "player/stage/StageManager.h"

#include "engine/drawing/Bitmap.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/Illustration.h"
#include "player/stage/SpriteCharacter.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/ScriptedServer.h"
#include "tests/player/support/PlainStage.h"

#include <gmock/gmock.h>

namespace Plumvine::Episode
{
namespace
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// Shares the id 1 with a template illustration of PlainStage; the source type keeps the two apart.
constexpr IllustrationKey uploaded{ImageSourceType::Url, 1};

StageRegistries WithUpload(std::string address)
{
    auto registries = PlainStage::Registries();
    registries.IllustrationRegistry.Add(
        IllustrationMetadata(uploaded, ClassOf<Illustration>(), SingleResourceRegistry{ResourceProviderType::S3Image, std::move(address)}));
    return registries;
}

// Encodes a white picture as the bytes of a PNG, held in a string because that is what a scripted
// reply takes as its body.
std::string PngOf(PixelSize size)
{
    auto const png = Bitmap(size, Color::White()).EncodePng();
    return {png.begin(), png.end()};
}

TEST(StageRegistry, OfTwoEntriesWithOneIdTheEarlierCounts)
{
    StageRegistries all;
    for (auto const* const name : {"first", "second"})
    {
        all.BGMRegistry.Add(BGMMetadata(3, name, {}));
        all.TitleCoverRegistry.Add(TitleCoverMetadata(3, name, {}));
    }
    // One Remove of the music takes out the first entry alone, so the second is found next. For
    // title covers a single Remove leaves none with that id.
    EXPECT_EQ(all.BGMRegistry.FindById(3)->Name, "first");
    EXPECT_FALSE(all.BGMRegistry.Remove(4));
    EXPECT_TRUE(all.BGMRegistry.Remove(3) && all.TitleCoverRegistry.Remove(3));
    EXPECT_EQ(all.BGMRegistry.FindById(3)->Name, "second");
    EXPECT_EQ(all.TitleCoverRegistry.Count(), 0);
}

TEST(StageManager, MakesEachObjectOnceAndHidden)
{
    PlainStage const stage;
    auto const illustrations = stage.Get<IIllustrationManager>();
    IllustrationKey const key{ImageSourceType::Template, 2};

    // Left unawaited on purpose: while it runs, Get finds nothing, and the second request for the
    // same key must end with the same object rather than a twin.
    auto first = illustrations->LoadAsync(key);
    EXPECT_FALSE(illustrations->Get(key));
    auto const made = Await(illustrations->LoadAsync(key));
    EXPECT_EQ(first.Take(), made);
    EXPECT_FALSE(made->IsVisible());
    // The id was loaded as a template, so asking for it as a URL finds nothing.
    EXPECT_FALSE(illustrations->Get({ImageSourceType::Url, 2}));

    auto const nodes = stage.Engine->Node().Child("Root/Illustrations")->Children();
    ASSERT_EQ(nodes.size(), 1u);
    EXPECT_EQ(nodes[0]->Name(), "2-Template(Illustration)");
}

TEST(StageManager, RefusesEntriesThatCannotBeStaged)
{
    StageRegistries registries;
    // Entry 1 lacks a class and entry 2 a resource. The first gives an empty result and a log
    // line, the second makes the playback throw, and neither leaves a node behind.
    registries.CharacterRegistry.Add(CharacterMetadata(1, "No class", {}));
    registries.CharacterRegistry.Add(CharacterMetadata(2, "No path", ClassOf<SpriteCharacter>()));
    PlainStage stage(registries);
    LogCapture const log;

    EXPECT_FALSE(Await(stage.Get<ICharacterManager>()->LoadAsync(1)));
    EXPECT_THAT(log.Lines(), ElementsAre("Implementation의 타입은 ICharacter 인터페이스를 구현해야 합니다."));
    EXPECT_THROW(Await(stage.Play({Says(2, {})})), InvalidOperation);
    EXPECT_TRUE(stage.Engine->Node().Child("Root/Characters")->Children().empty());
}

TEST(Illustration, AnUploadThatFailedIsLeftOutAndFetchedByTheNextPlayback)
{
    ScriptedServer server;
    // The replies are used in order: the first request gets the 503, the second the picture.
    server.On("/a.png", {{.Status = 503}, {.Body = PngOf({960, 540})}});
    PlainStage stage(WithUpload(server.Address("/a.png")));
    // Lets the narration pass without a tap, so that Play can simply be awaited.
    stage.Player->SetAutoPlay(true);
    std::vector<IEpisodeScript> const lines{Narration("…"), Picture(uploaded.Id, uploaded.Type)};

    LogCapture const log;
    Await(stage.Play(lines));
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("503"), HasSubstr("Line 1 ")));

    Await(stage.Play(lines));
    auto const picture = stage.Get<IIllustrationManager>()->Get(uploaded).As<Illustration>();
    EXPECT_TRUE(picture->IsVisible());
    // The two axes have factors of their own, so the 16:9 picture does not keep its proportions.
    EXPECT_NEAR(picture->Node().Scale().X, 1.812f, 1e-4f);
    EXPECT_NEAR(picture->Node().Scale().Y, 2.055f, 1e-4f);
    // Still the two lines of the first playback: the second one logged nothing.
    EXPECT_EQ(log.Lines().size(), 2u);
}

TEST(Illustration, TheEpisodeGoesOnWhenAnAddressGivesNoPicture)
{
    ScriptedServer server;
    server.On("/text.png", ScriptedServer::Reply{.Body = "no picture"});
    server.On("/dropped.png", ScriptedServer::Reply{.End = ScriptedServer::Ending::Drop});
    // Covers a body that is no image, a broken connection and addresses that do not lead to the
    // server.
    for (auto const& address :
        {server.Address("/text.png"), server.Address("/dropped.png"), std::string("file:///etc/passwd"), std::string()})
    {
        SCOPED_TRACE(address);
        PlainStage stage(WithUpload(address));
        LogCapture const log;
        auto const play = stage.Play({Picture(uploaded.Id, uploaded.Type)});
        stage.Tap();
        // No frame is stepped after the tap, so the playback must have ended by the time Tap
        // returns.
        EXPECT_EQ(play.Status(), TaskStatus::Succeeded);
        EXPECT_THAT(log.Lines(), Contains(HasSubstr("Line 0 ")));
    }
}

TEST(Illustration, ClosingAbortsADownload)
{
    ScriptedServer server;
    server.On("/a.png", ScriptedServer::Reply{.End = ScriptedServer::Ending::Hang});
    PlainStage const stage(WithUpload(server.Address("/a.png")));
    LogCapture const log;

    // Calls the player directly, since stage.Play would step until the preloading is over, which a
    // hanging download prevents.
    auto const play = stage.Player->PlayAsync({0, "", "", {Picture(uploaded.Id, uploaded.Type)}}, {}, {});
    // Closing before the request has arrived would not test an open download.
    StepUntil([&] { return !server.Requests().empty(); });
    stage.Engine->Teardown();
    Settle();
    EXPECT_EQ(play.Status(), TaskStatus::Cancelled);
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

}
}
