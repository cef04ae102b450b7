/*
 * Checks the timing, fading, growth and sizing of typed text by stepping frames and reading back
 * the glyphs that get drawn. SetUp shows a fresh label, a test starts PlayAsync on it, and Alphas
 * or Drawn then read the mesh of a captured frame. The expected figures agree with one schedule:
 * 0.02 s between neighbouring characters, a fade of 0.3 s per glyph, and 0.6 s from a comma to the
 * character after the space.
 */
#include "player/printers/TypeWriterEffect.h"

#include "engine/host/Application.h"
#include "engine/platform/Platform.h"
#include "engine/text/GlyphQuad.h"
#include "engine/text/Text.h"
#include "player/clocks/TimeProvider.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Touch.h"

#include <gmock/gmock.h>

namespace Plumvine::Episode
{

using namespace Trellis::Testing;
using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::FloatNear;
using testing::Pointwise;
using testing::SizeIs;

namespace
{

constexpr float tick = 0.01f;

class TypeWriterEffectTest : public testing::Test
{
protected:
    void SetUp() override
    {
        Platform::Get().SetScreenSize({270, 480});
        Show(R"(width="900")");
    }

    // Replaces both effect and label, so a test that needs other attributes calls it again before
    // it plays anything.
    void Show(std::string_view attributes)
    {
        effect = ShowOnCanvas(fmt::format(R"(<Text with="TypeWriterEffect" {}/>)", attributes))->FindDown<TypeWriterEffect>();
        label = effect->CachedText();
    }

    // Connects first and captures afterwards, so that a mesh built by the capture is caught. A
    // second build in the same capture replaces the glyphs of the first, and without a build the
    // result is empty.
    std::vector<GlyphQuad> Drawn() const
    {
        std::vector<GlyphQuad> drawn;
        auto const listener = Make<Object>();
        label->MeshBuilt().Connect(listener.Get(), [&](std::span<GlyphQuad> glyphs) { drawn.assign(glyphs.begin(), glyphs.end()); });
        Application::Capture();
        return drawn;
    }

    std::vector<float> Alphas() const
    {
        std::vector<float> alphas;
        for (auto const& glyph : Drawn())
            alphas.push_back(glyph.Colour.A);
        return alphas;
    }

    // Gives up after 1000 ticks and then returns 10 s, so a task that never ends fails the
    // comparison instead of hanging the test.
    static float SecondsUntilDone(Task<> const& task)
    {
        auto ticks = 0;
        for (; !task.IsDone() && ticks < 1000; ++ticks)
            Frame::Step(tick);
        return static_cast<float>(ticks) * tick;
    }

    Ref<TypeWriterEffect> effect;
    Ref<Text> label;
};

}

TEST_F(TypeWriterEffectTest, TakesTheTimeOfItsCharactersAndPauses)
{
    struct Case
    {
        std::string Given;
        std::string Shown;
        float Seconds;
    };
    // In "Hi, yo!" the characters start at 0, 0.02, 0.04, 0.64, 0.66 and 0.68 s, and a closing
    // 0.45 s makes 1.13. Three emoji start by 0.04 s, hence 0.49, and a lone space leaves just the
    // 0.45.
    for (auto const& [given, shown, seconds] : std::vector<Case>{
             {"Hi, yo!", "Hi, yo!", 1.13f},
             {"가\r\n나 \n ", "가\n나", 0.57f},
             {"😀😀😀", "😀😀😀", 0.49f},
             {" ", "", 0.45f},
         })
    {
        EXPECT_NEAR(SecondsUntilDone(effect->PlayAsync(given, {})), seconds, 1.1f * tick) << given;
        EXPECT_EQ(label->GetText(), shown);
    }
}

TEST_F(TypeWriterEffectTest, FadesEachGlyphInAtItsOwnTime)
{
    auto const typing = effect->PlayAsync("가😀, 나!", {});
    // Each also accepts an empty list, so the size is checked with it. The space yields no glyph,
    // which leaves five.
    EXPECT_THAT(Alphas(), AllOf(SizeIs(5), Each(0)));
    Frame::Step(0.17f);
    // 0.17 / 0.3 gives 0.567, and the next two glyphs are 0.02 s and 0.04 s behind. At 0.7 s the
    // glyph that started at 0.64 stands at 0.06 / 0.3 = 0.2.
    EXPECT_THAT(Alphas(), Pointwise(FloatNear(0.01f), std::vector{0.567f, 0.5f, 0.433f, 0.0f, 0.0f}));
    Frame::Step(0.53f);
    EXPECT_THAT(Alphas(), Pointwise(FloatNear(0.01f), std::vector{1.0f, 1.0f, 1.0f, 0.2f, 0.133f}));
}

TEST_F(TypeWriterEffectTest, GrowsAGlyphAboutItsMiddle)
{
    Show(R"(width="900" scaleCurve="0:0 1:1")");
    auto const typing = effect->PlayAsync("가", {});
    // Half of the 0.3 s, where the straight curve gives half the size. By 0.35 s the glyph is
    // whole.
    Frame::Step(0.15f);
    auto const half = Drawn().at(0).Box;
    Frame::Step(0.2f);
    auto const whole = Drawn().at(0).Box;
    EXPECT_NEAR(half.Width, whole.Width / 2, 0.01f);
    EXPECT_NEAR((half.Center() - whole.Center()).Length(), 0, 0.01f);
}

TEST_F(TypeWriterEffectTest, ShowsMarkupAsItWasWritten)
{
    Await(effect->PlayAsync("<size=9>a</size>", {}));
    // Eight characters of the opening tag, the letter and seven of the closing tag make 16.
    EXPECT_THAT(Alphas(), AllOf(SizeIs(16), Each(1)));
}

TEST_F(TypeWriterEffectTest, FollowsThePlayersClock)
{
    auto const clock = Make<TimeProvider>();
    Trellis::Run(clock->RunAsync());
    effect->SetTimeProvider(clock);
    clock->Pause();
    auto const typing = effect->PlayAsync("Hi, yo!", {});
    StepSeconds(2);
    EXPECT_THAT(Alphas(), Each(0));

    clock->Resume();
    clock->SetTimeScale(2);
    // At double speed the 1.13 s shrink to 0.565.
    EXPECT_NEAR(SecondsUntilDone(typing), 0.57f, 1.1f * tick);
}

TEST_F(TypeWriterEffectTest, ALineThatIsCutShortStandsWholeAndEndsNormally)
{
    CancellationTokenSource const tap;
    auto const typing = effect->PlayAsync("하나, 둘", tap.Token());
    tap.Cancel();
    // Cancelling alone does not end the task; the frames stepped next do.
    EXPECT_FALSE(typing.IsDone());
    StepFrames();
    EXPECT_EQ(typing.Status(), TaskStatus::Succeeded);
    EXPECT_THAT(Alphas(), ElementsAre(1, 1, 1, 1));

    auto const overtaken = effect->PlayAsync("셋, 넷", {});
    // The token is already cancelled, so this call ends at once, while the line it displaced gets
    // frames to finish.
    EXPECT_EQ(effect->PlayAsync("셋, 넷", tap.Token()).Status(), TaskStatus::Succeeded);
    StepFrames();
    EXPECT_EQ(overtaken.Status(), TaskStatus::Succeeded);
    EXPECT_THAT(Alphas(), ElementsAre(1, 1, 1));

    auto const disabled = effect->PlayAsync("다섯", {});
    effect->SetEnabled(false);
    effect->SetEnabled(true);
    StepFrames();
    EXPECT_EQ(disabled.Status(), TaskStatus::Succeeded);
    EXPECT_THAT(Alphas(), ElementsAre(1, 1));
}

TEST_F(TypeWriterEffectTest, SizesAFixedBoxForThreeLinesOf45)
{
    struct Case
    {
        std::string Attributes;
        float FontSize;
        Vec2 Size;
    };
    // 930 / 45 is 20.67, cut to a font size of 20, and 45 times 20 gives the width 900. With a
    // line height given, the font size stays 36 and the width 930.
    for (auto const& [attributes, fontSize, size] : std::vector<Case>{
             {R"(width="930" height="10")", 20, {900, 66}},
             {R"(width="0" height="10")", 36, {0, 100}},
             {R"(width="930" lineHeight="56")", 36, {930, 56}},
         })
    {
        Show(attributes);
        EXPECT_EQ(label->FontSize(), fontSize) << attributes;
        EXPECT_EQ(label->Node().Size(), size) << attributes;
    }
}

}
