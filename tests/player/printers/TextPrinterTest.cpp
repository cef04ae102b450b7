/*
 * Loads the text boxes with their shipped looks and checks layout, skins, name plate, indicators
 * and dimming, both through the printers directly and through played lines. A printer holds
 * several variants of its box, of which the chosen skin shows one, while a printed line goes to
 * all of them. Tests start with the \"Windowed\" skin, and the helpers look there unless told
 * otherwise. Tasks returned by PrintAsync are sometimes kept unfinished, to look at a box while
 * its line is still being typed.
 */
#include "player/printers/TextPrinter.h"

#include "engine/assets/AssetDelivery.h"
#include "engine/drawing/AtlasImage.h"
#include "engine/drawing/Texture.h"
#include "engine/host/Application.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/storage/TemporaryFolder.h"
#include "engine/text/Text.h"
#include "foundation/settings/WorkshopLimits.h"
#include "player/printers/NameObject.h"
#include "player/printers/TextPrinterManager.h"
#include "player/printers/TextPrinterSkin.h"
#include "player/printers/TypeWriterEffect.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Pixels.h"
#include "tests/player/support/PlainStage.h"
#include "tests/player/support/ShippedLooks.h"

namespace Plumvine::Episode
{

using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{

constexpr int64_t dialogue = 1;
constexpr int64_t narration = 101;

class TextPrinterTest : public testing::Test
{
protected:
    // Replaces the current printer, and checks on the way that a freshly loaded one stays hidden
    // until it is asked to show.
    void Load(int64_t id)
    {
        printer = Await(printers->LoadAsync(id)).As<TextPrinter>();
        EXPECT_FALSE(CanBeSeen(printer->Node()));
        Await(printer->ChangeVisibilityAsync(true, {}));
    }

    // The variants are children of the first child of the printer's node. A name that does not
    // exist is not caught here, as the result is followed unchecked.
    SceneObject& Variant(std::string_view name = "Windowed") const { return *printer->Node().Children()[0]->Child(name); }
    Text& Label(std::string_view variant = "Windowed") const { return *Variant(variant).FindDown<TypeWriterEffect>()->CachedText(); }
    // Finds siblings of the windowed label only, so Icons() says nothing about the full screen
    // variant.
    SceneObject& Part(std::string_view name) const { return *Label().Node().Parent()->Child(name); }

    // "tap", "auto" and "wait", for those that can be seen.
    std::string Icons() const
    {
        // The hints for tapping and auto play have no space between them, so showing both would
        // give \"tapauto\" and match none of the expected texts.
        return fmt::format("{}{}{}", CanBeSeen(Part("manualPlayIndicator")) ? "tap" : "",
            CanBeSeen(Part("autoPlayIndicator")) ? "auto" : "", CanBeSeen(Part("waitIcon")) ? " wait" : "");
    }

    void SetUp() override { printers->SetSkin("Windowed"); }

    PlainStage stage{WithShippedLooks()};
    Ref<ITextPrinterManager> printers = stage.Get<ITextPrinterManager>();
    Ref<TextPrinter> printer;
};

}

TEST_F(TextPrinterTest, EveryShippedBoxHoldsTwoLinesAndGrowsUpwardsForAThird)
{
    // Starts before the first box loads, so that whatever loading or layout logs is caught by the
    // check at the end.
    LogCapture const log;
    ASSERT_EQ(printers->Registry().Count(), 5);
    for (auto const& entry : printers->Registry().All())
    {
        SCOPED_TRACE(entry->Name);
        Load(entry->Id);
        EXPECT_TRUE(Await(stage.Assets->LoadAssetAsync<Texture>(entry->Name + "_Thumbnail", {})));
        for (auto const& image : printer->Node().FindAllDown<AtlasImage>())
            EXPECT_TRUE(image->GetSprite()) << image->Node().Name();

        for (auto const* const variant : {"FullScreen", "Windowed"})
        {
            auto const boxFor = [&](std::string text)
            {
                // With a token that is already cancelled the line appears at once instead of being
                // typed. The frame after it lets the layout follow the new text.
                Await(printer->PrintAsync(std::move(text), CancellationToken::Cancelled()));
                StepFrames();
                return Label(variant).Node().Parent()->WorldRect();
            };
            auto const one = boxFor("하나");
            auto const three = boxFor("하나\n둘\n셋");
            EXPECT_EQ(boxFor("하나\n둘"), one);
            // Y is the lower edge: it stays put while the height increases, so the third line
            // makes the box grow upwards. One and two lines give the very same box.
            EXPECT_NEAR(three.Y, one.Y, 0.001f);
            EXPECT_GT(three.Height, one.Height + 0.5f);

            // The longest line that an author may write.
            std::string longest;
            for (auto count = 0; count < Const::Workshop::Editor::MAX_MESSAGE_CHARACTER_COUNT; ++count)
                longest += "가";
            boxFor(longest);
            EXPECT_EQ(Label(variant).Layout().LineCount(), 3);
        }
    }
    EXPECT_THAT(log.Lines(), IsEmpty());
}

TEST_F(TextPrinterTest, ShowsOneVariantWhileAllOfThemType)
{
    Load(dialogue);
    auto const line = printer->PrintAsync("비가 그쳤다.", {});
    EXPECT_TRUE(CanBeSeen(Variant("Windowed")));
    EXPECT_FALSE(CanBeSeen(Variant("FullScreen")));

    printers->SetSkin("FullScreen");
    EXPECT_EQ(printer->Skin(), "FullScreen");
    EXPECT_FALSE(CanBeSeen(Variant("Windowed")));
    EXPECT_TRUE(CanBeSeen(Label("FullScreen").Node()));
    // The variant that was hidden until now already holds the whole line, although typing has not
    // ended.
    EXPECT_EQ(Label("FullScreen").GetText(), "비가 그쳤다.");

    printers->SetSkin("Unknown");
    // An unknown name does not keep the former skin: the name becomes empty and neither variant is
    // shown.
    EXPECT_EQ(printer->Skin(), "");
    EXPECT_FALSE(CanBeSeen(Variant("FullScreen")));

    // With the clock stopped the line cannot finish by itself, so its end below comes from the
    // teardown, which counts as success and not as a cancellation.
    stage.Clock->Pause();
    StepSeconds(2);
    EXPECT_FALSE(line.IsDone());
    stage.Engine->Teardown();
    StepFrames();
    EXPECT_EQ(line.Status(), TaskStatus::Succeeded);
}

TEST_F(TextPrinterTest, NamesTheSpeakerWithTheNextLine)
{
    Load(dialogue);
    auto const& plate = Variant().FindDown<NameObject>()->Node();
    auto& name = *printer->GetFeature<INameTextPrinterFeature>();
    // The name is only stored here; the plate takes it over when the next line is printed. The
    // markup is kept in the text.
    name.SetText("<size=1>서윤</size>");
    EXPECT_FALSE(CanBeSeen(plate));
    Await(printer->PrintAsync("네.", {}));
    EXPECT_TRUE(CanBeSeen(plate));
    EXPECT_EQ(plate.FindDown<Text>()->GetText(), name.GetText());

    name.SetText("");
    Await(printer->PrintAsync("네.", {}));
    EXPECT_FALSE(CanBeSeen(plate));

    Load(narration);
    // A narration box has no name to set, so callers must expect null for this feature.
    EXPECT_FALSE(printer->GetFeature<INameTextPrinterFeature>());
}

TEST_F(TextPrinterTest, OnlyADialogueDarkensTheBackground)
{
    Platform::Get().SetScreenSize({192, 108});
    // The last line has no speaker, so no figure can cover the sampled pixel.
    auto const play = stage.Play({BackgroundEpisodeScript{.Id = PlainStage::redRoom},
        NarrationEpisodeScript{.TextPrinterId = narration, .Text = "Dusk."}, Says(0, {})});
    stage.RunToWait();
    EXPECT_THAT(Application::Capture().Pixel(96, 10), LooksLike(red));
    stage.Advance();
    // The dialogue takes 12 percent off the red of the room: 1 * 0.88. The narration before it
    // left the colour unchanged.
    EXPECT_THAT(Application::Capture().Pixel(96, 10), LooksLike(Color{0.88f, 0, 0, 1}));
}

TEST_F(TextPrinterTest, AsksForATapAfterEveryLineThatIsReadByHand)
{
    for (auto const id : {dialogue, narration})
    {
        Load(id);
        auto first = printer->PrintAsync("하나", {});
        EXPECT_EQ(Icons(), "tap");
        Await(std::move(first));
        EXPECT_EQ(Icons(), "tap wait");

        stage.Player->SetAutoPlay(true);
        // Switching modes updates a finished line at once, without printing again: the wait icon
        // goes with auto play and returns when it is switched off.
        EXPECT_EQ(Icons(), "auto");
        Await(printer->PrintAsync("둘", {}));
        EXPECT_EQ(Icons(), "auto");
        stage.Player->SetAutoPlay(false);
        EXPECT_EQ(Icons(), "tap wait");

        stage.Player->SetAutoPlay(true);
        auto third = printer->PrintAsync("셋", {});
        stage.Player->SetAutoPlay(false);
        // Manual reading returns while the line is still being typed, so the tap hint is back, but
        // the wait icon has to hold until the line is complete.
        EXPECT_EQ(Icons(), "tap");
        Await(std::move(third));
        EXPECT_EQ(Icons(), "tap wait");
    }
}

TEST_F(TextPrinterTest, TheWaitIconMovesOnlyWhileItCanBeSeen)
{
    Load(narration);
    Await(printer->PrintAsync("하나", {}));
    auto const rest = Part("waitIcon").AnchoredPosition();
    Frame::Step(0.4f);
    // After 0.4 seconds the icon is 14 units below its resting place.
    EXPECT_NEAR(Part("waitIcon").AnchoredPosition().Y, rest.Y - 14, 0.5f);

    Await(printer->ChangeVisibilityAsync(false, {}));
    // Two frames let the hiding itself be drawn before the version is taken. From then on an icon
    // still moving out of sight would keep the scene redrawing.
    StepFrames(2);
    auto const drawing = Scene::DrawingVersion();
    StepFrames(5);
    EXPECT_EQ(Scene::DrawingVersion(), drawing);
}

TEST_F(TextPrinterTest, ASkinShowsALineByItselfWithoutIndicators)
{
    Load(narration);
    // Printing on one skin reaches only that variant, unlike printing through the printer, so the
    // full screen label stays empty.
    printer->Node().FindDown<NarrationTextPrinterSkin>()->Print("노을", green);
    EXPECT_EQ(Label().GetText(), "노을");
    EXPECT_EQ(Label().Colour(), green);
    EXPECT_EQ(Label("FullScreen").GetText(), "");

    Load(dialogue);
    printer->Node().FindDown<DialogueTextPrinterSkin>()->Print("안녕");
    EXPECT_EQ(Icons(), "");
    EXPECT_TRUE(CanBeSeen(*Variant().Child("dimmedObject")));
}

// Sets up its own content folder and registry in place of the shipped looks. The folder is
// declared first and so outlives the stage that reads from it.
TEST(TextPrinter, OneWhoseContentIsDamagedIsLeftOutAndTriedAgainByTheNextPlayback)
{
    TemporaryFolder const content;
    Files::WriteText(content / "Box.xml", R"(<NarrationTextPrinterSkin/>)");
    Files::WriteText(content / "Box_Atlas.atlas", "Paper = paper.svg");
    // The box and its atlas are readable; only the picture they lead to is broken.
    Files::WriteText(content / "paper.svg", "damaged");
    AssetDelivery::UseInPlace(content.Root());
    StageRegistries registries;
    registries.TextPrinterRegistry.Add(
        TextPrinterMetadata(PlainStage::narrationBox, "Box", ClassOf<NarrationTextPrinter>(), SingleResourceRegistry{.Path = "Box"}));
    TestStage stage(registries);
    auto const printers = stage.Get<ITextPrinterManager>();

    LogCapture const log;
    auto first = stage.Play({Narration("One.")});
    stage.RunToWait();
    stage.Tap();
    Await(std::move(first));
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("Line 0")));
    // The failed printer is not kept and its asset reference is returned, so the next playback
    // loads it afresh and can find the repaired picture.
    EXPECT_EQ(printers->Count(), 0);
    EXPECT_EQ(stage.Assets->RefCount("Box"), 0);

    Files::WriteText(
        content / "paper.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"><rect width="4" height="4"/></svg>)");
    auto const second = stage.Play({Narration("One.")});
    stage.RunToWait();
    EXPECT_EQ(printers->Count(), 1);
}

}
