/*
 * Plays tweens on a dot in a small layout and reads how far it has got at chosen moments. Show
 * builds the layout and fills icon, dot and factory, so it comes before Pass, which moves time on
 * in steps of 5 ms. The layouts count 60 frames to the second.
 */
#include "player/tweens/TweenFactories.h"

#include "engine/drawing/Image.h"
#include "player/printers/TweenIcon.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Touch.h"

#include <gmock/gmock.h>

namespace Plumvine::Episode
{

using namespace Trellis::Testing;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{

constexpr std::string_view slide = R"(<VectorTween target="Dot" m_bottom="10 0" m_peek="110 0" curve="Linear"/>)";

class TweenTest : public testing::Test
{
protected:
    void Show(std::string_view animation, std::string_view attributes = {})
    {
        // To is at 10 in a parent at 100, so at 110 for the icon: a tween that took its local
        // position would end where From is.
        icon = ShowOnCanvas(fmt::format(R"(<TweenIcon {}>
            <Image name="Dot" width="4" height="4"/>
            <Node name="From" centreX="10" width="10" height="4"/>
            <Node centreX="100"><Node name="To" centreX="10" width="110" height="4"/></Node>
            {}</TweenIcon>)",
                                attributes, animation))
                   ->FindDown<TweenIcon>();
        dot = icon->Node().Child("Dot");
        factory = icon->Node().FindDown<TimedTweenFactory>();
    }

    static void Pass(double seconds)
    {
        // Rounded, as a product that falls just under a whole number would otherwise lose a step.
        for (auto tick = std::lround(seconds * 200); tick > 0; --tick)
            Frame::Step(0.005f);
    }

    float X() const { return dot->AnchoredPosition().X; }

    Ref<TweenIcon> icon;
    Ref<SceneObject> dot;
    Ref<TimedTweenFactory> factory;
};

}

TEST_F(TweenTest, EachKindRunsFromItsStartFrameToItsEndFrame)
{
    using Read = float (*)(SceneObject const&);
    // Kind fills both tag names: Vector makes VectorTweenFactory and VectorTween. Value maps an
    // alpha or fill amount of 0 to 1 onto 10 to 110, so one set of checks fits each case.
    struct Case
    {
        std::string Kind;
        std::string Attributes;
        Read Value; // From 10 to 110.
    };
    Read const x = [](SceneObject const& node) { return node.AnchoredPosition().X; };
    Read const width = [](SceneObject const& node) { return node.Size().X; };
    for (auto const& [kind, attributes, value] :
        std::vector<Case>{
            {"Vector", R"(m_bottom="10 0" m_peek="110 0")", x},
            {"Vector", R"(tweenType="SCALE" m_bottom="10 1" m_peek="110 1")", [](SceneObject const& node) { return node.Scale().X; }},
            {"Vector", R"(tweenType="SIZE" m_bottom="10 1" m_peek="110 1")", width},
            {"RectTransform", R"(tweenType="SIZE" m_bottom="From" m_peek="To")", width},
            {"RectTransform", R"(tweenType="WORLD_POSITION" m_bottom="From" m_peek="To")", x},
            {"Color", R"(m_bottom="white 0%" m_peek="white")",
                [](SceneObject const& node) { return 10 + 100 * node.Find<Image>()->Colour().A; }},
            {"CutOff", R"(m_bottom="0" m_peek="1")", [](SceneObject const& node) { return 10 + 100 * node.Find<Image>()->FillAmount(); }},
        })
    {
        SCOPED_TRACE(kind + ' ' + attributes);
        // The end frame counts from the creation, delay included: nothing moves until 30 / 60 =
        // 0.5 s, and the end comes at 90 / 60 = 1.5 s.
        Show(fmt::format(
            R"(<{0}TweenFactory delayFrameRate="30" endFrameRate="90"><{0}Tween target="Dot" curve="Linear" {1}/></{0}TweenFactory>)", kind,
            attributes));
        // Read before Create, since the start value must not show during the delay: a width stays
        // 4 and does not jump to 10.
        auto const before = value(*dot);
        auto const run = factory->Create({});
        Pass(0.48);
        EXPECT_EQ(value(*dot), before);
        Pass(0.52);
        // Halfway at 1.0 s, (10 + 110) / 2; a step moves the value by 0.5, so the tolerance is
        // about two steps.
        EXPECT_NEAR(value(*dot), 60, 1.1f);
        Pass(0.48);
        EXPECT_FALSE(run.IsDone());
        Pass(0.05);
        EXPECT_EQ(run.Status(), TaskStatus::Succeeded);
        EXPECT_NEAR(value(*dot), 110, 0.01f);
    }
}

TEST_F(TweenTest, ACancelledTweenStaysWhereItIsAndOneWithoutTargetEndsAtOnce)
{
    Show(fmt::format(R"(<VectorTweenFactory endFrameRate="60">{}</VectorTweenFactory>)", slide));
    CancellationTokenSource const stop;
    auto const run = factory->Create(stop.Token());
    Pass(0.5);
    stop.Cancel();
    Pass(1);
    EXPECT_EQ(run.Status(), TaskStatus::Cancelled);
    EXPECT_NEAR(X(), 60, 1.1f);

    // Without its target the run succeeds within two frames instead of taking its full second.
    dot->Destroy();
    auto const idle = factory->Create({});
    StepFrames(2);
    EXPECT_EQ(idle.Status(), TaskStatus::Succeeded);
}

TEST_F(TweenTest, AMisspeltTargetIsLogged)
{
    // In place before Show, because loading the layout is what logs the name.
    LogCapture const log;
    Show(R"(<InitColor target="Dott"/>)");
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("Dott")));
}

TEST_F(TweenTest, AnIconThatPlaysOnceStartsAtOnceAndLastsHalfASecond)
{
    // 6 frames are 0.1 s: the dot arrives early, yet the play is held until about 0.5 s.
    Show(fmt::format(R"(<VectorTweenFactory endFrameRate="6">{}</VectorTweenFactory>)", slide));
    icon->Setup();
    EXPECT_EQ(icon->Node().Opacity(), 0);
    auto const play = icon->PlayAsync();
    EXPECT_EQ(icon->Node().Opacity(), 1);
    Pass(0.48);
    EXPECT_EQ(X(), 110);
    EXPECT_FALSE(play.IsDone());
    Pass(0.04);
    EXPECT_TRUE(play.IsDone());
}

TEST_F(TweenTest, ALoopingIconStartsLateAndRepeatsUntilItsNextPlay)
{
    LogCapture const log;
    Show(fmt::format(R"(<InitVector target="Dot" initValue="-5 0"/><VectorTweenFactory endFrameRate="60">{}</VectorTweenFactory>)", slide),
        R"(looping="")");
    auto const first = icon->PlayAsync();
    Pass(0.48);
    EXPECT_EQ(X(), -5);
    Pass(1.52);
    // A start at about 0.5 s and a full run of 1 s put 2.0 s in the middle of the second run.
    EXPECT_NEAR(X(), 60, 4);

    // Ends the first play as a success and puts the dot back to its initial -5.
    auto const second = icon->PlayAsync();
    Pass(0.1);
    EXPECT_EQ(X(), -5);
    EXPECT_EQ(first.Status(), TaskStatus::Succeeded);

    icon->Node().Destroy();
    StepFrames();
    EXPECT_TRUE(second.IsDone());
    EXPECT_THAT(log.Lines(), IsEmpty());
}

}
