#include "engine/input/Input.h"

#include "engine/input/Handlers.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Touch.h"

#include <gtest/gtest.h>

namespace Trellis
{

using namespace Testing;

namespace
{

std::string heard;

std::string TakeHeard()
{
    return std::exchange(heard, {});
}

struct Listener : Component
{
    void Hear(std::string const& what)
    {
        heard += (heard.empty() ? "" : " ") + Node().Name() + ":" + what;
        if (what == Trigger)
            Reaction();
    }

    std::string Trigger;
    std::function<void()> Reaction;
};

struct Pressable : Listener, IPressHandler, IClickHandler, ILongPressHandler
{
    void OnPointerDown(PointerEvent&) override { Hear("down"); }
    void OnPointerUp(PointerEvent&) override { Hear("up"); }
    void OnPointerClick(PointerEvent& event) override { Hear(event.ClickCount == 2 ? "double" : "click"); }
    void OnLongPress(PointerEvent&) override { Hear("long"); }
};

struct Draggable : Listener, IDragHandler, IScrollHandler
{
    explicit Draggable(Axis axis)
        : Along(axis)
    {
    }

    void OnPotentialDrag(PointerEvent&) override { Hear("potential"); }
    bool WantsDrag(PointerEvent const& event) const override { return event.DragAxis() == Along; }
    void OnBeginDrag(PointerEvent&) override { Hear("begin"); }
    void OnEndDrag(PointerEvent&) override { Hear("end"); }
    bool WantsScroll(PointerEvent const& event) const override { return event.ScrollDelta[Along] != 0; }
    void OnScroll(PointerEvent&) override { Hear("scroll"); }

    void OnDrag(PointerEvent& event) override
    {
        Hear(fmt::format("drag{}", event.Delta[Along]));
        if (Cancels)
            event.CancelDrag();
    }

    Axis Along;
    bool Cancels = false;
};

struct Editable : Listener, ISelectHandler, IKeyHandler
{
    void OnSelect() override { Hear("select"); }
    void OnDeselect() override { Hear("deselect"); }
    void OnText(std::string_view text) override { Hear(std::string(text)); }
    void OnComposition(std::string_view text) override { Hear(fmt::format("[{}]", text)); }
    bool OnKey(KeyEvent const&) override { return UsesKeys; }

    bool UsesKeys = false;
};

class InputTest : public testing::Test
{
protected:
    InputTest() { heard.clear(); }

    Ref<SceneObject> page = ShowOnCanvas(R"(
        <Node name="page" fill="">
          <Node name="strip" left="0" top="0" width="1080" height="400">
            <Node name="card" left="0" top="0" width="400" height="400"><Image fill=""/></Node>
          </Node>
          <Image name="field" left="0" top="800" width="1080" height="200"/>
        </Node>)");
    Ref<Pressable> card = page->Child("strip/card")->Add<Pressable>();

    void AddDraggables()
    {
        page->Add<Draggable>(Axis::Vertical);
        page->Child("strip")->Add<Draggable>(Axis::Horizontal);
    }
};

}

TEST_F(InputTest, AClickNeedsPressAndReleaseOnOneObject)
{
    Input::PointerDown(At(100, 100));
    Input::PointerUp(At(100, 100));
    EXPECT_EQ(TakeHeard(), "");
    StepFrames();
    TapAt(At(102, 100));
    EXPECT_EQ(TakeHeard(), "card:down card:up card:click card:down card:up card:double");

    PressAt(At(300, 300));
    MoveTo(At(600, 300));
    ReleasePointer();
    PressAt(At(100, 100));
    Input::CancelPointer();
    StepFrames();
    EXPECT_EQ(TakeHeard(), "card:down card:up card:down card:up");
}

TEST_F(InputTest, ADragGoesToWhoWantsItsAxisAndEndsThePress)
{
    AddDraggables();
    PressAt(At(100, 100));
    MoveTo(At(100, 110));
    EXPECT_EQ(TakeHeard(), "card:down strip:potential page:potential");
    MoveTo(At(100, 130));
    Input::PointerMove(At(100, 140));
    MoveTo(At(100, 160));
    ReleasePointer();
    EXPECT_EQ(TakeHeard(), "page:begin card:up page:drag-20 page:drag-30 page:end");

    page->Child("strip")->Find<Draggable>()->Cancels = true;
    PressAt(At(600, 100));
    MoveTo(At(650, 100));
    MoveTo(At(700, 100));
    ReleasePointer();
    EXPECT_EQ(TakeHeard(), "strip:potential page:potential strip:begin strip:drag50");

    Input::Scroll(At(100, 100), {0, -1});
    Input::Scroll(At(100, 100), {1, 0});
    StepFrames();
    EXPECT_EQ(TakeHeard(), "page:scroll strip:scroll");
}

TEST_F(InputTest, ALongPressComesOnceOnUnscaledTimeUnlessThePointerMoves)
{
    Time::SetScale(0);
    PressAt(At(100, 100));
    StepSeconds(0.4);
    EXPECT_EQ(TakeHeard(), "card:down");
    StepSeconds(1);
    ReleasePointer();
    EXPECT_EQ(TakeHeard(), "card:long card:up");

    PressAt(At(100, 100));
    MoveTo(At(200, 100));
    StepSeconds(1);
    EXPECT_EQ(TakeHeard(), "card:down");
}

TEST_F(InputTest, HandlersMayDestroyTheirObjectsOrFail)
{
    AddDraggables();
    LogCapture const log;
    card->Trigger = "down";
    card->Reaction = [] { throw std::runtime_error("broken"); };
    TapAt(At(100, 100));
    EXPECT_EQ(TakeHeard(), "card:down strip:potential page:potential card:up card:click");
    EXPECT_EQ(log.Lines().size(), 1u);

    card->Reaction = [] { throw OperationCanceled(); };
    TapAt(At(200, 200));
    EXPECT_EQ(TakeHeard(), "card:down strip:potential page:potential card:up card:click");
    EXPECT_EQ(log.Lines().size(), 1u);

    card->Reaction = [this] { page->Destroy(); };
    PressAt(At(300, 300));
    MoveTo(At(300, 600));
    ReleasePointer();
    EXPECT_EQ(TakeHeard(), "card:down");
}

TEST_F(InputTest, TheSelectedObjectGetsTextAndIsDeselectedBeforeAnotherClick)
{
    auto const field = page->Child("field")->Add<Editable>();
    Input::Select(&field->Node());
    Tap(field->Node());
    Input::Compose("하");
    Input::TypeText("한");
    TapAt(At(100, 100));
    Input::TypeText("lost");
    StepFrames();
    EXPECT_EQ(TakeHeard(), "field:select field:[하] field:한 card:down card:up field:deselect card:click");
}

TEST_F(InputTest, ACoverTakesNeitherThePressUnderWayNorTheKeyboard)
{
    auto const field = page->Child("field")->Add<Editable>();
    field->UsesKeys = true;
    auto backKeys = 0;
    Input::BackKey().Connect(page.Get(), [&] { ++backKeys; });

    PressAt(At(100, 100));
    Input::Select(&field->Node());
    auto const cover = ShowOnCanvas(R"(<Image name="cover" fill=""/>)");
    cover->Add<Pressable>();
    Input::SetCover(cover.Get());
    ReleasePointer();
    Tap(*cover);
    Input::TypeText("on");
    Input::PressKey({.Code = Key::Escape});
    StepFrames();
    EXPECT_EQ(TakeHeard(), "card:down field:select card:up card:click cover:down cover:up cover:click field:on");
    EXPECT_EQ(backKeys, 1);
}

TEST_F(InputTest, APressThatIsForSomethingElseMayStillBeginADrag)
{
    AddDraggables();
    auto const field = page->Child("field")->Add<Editable>();
    Input::Select(&field->Node());
    card->Node().NoteAppearance();
    PressAt(At(100, 100));
    MoveTo(At(150, 100));
    ReleasePointer();
    EXPECT_EQ(TakeHeard(), "field:select strip:potential page:potential strip:begin strip:drag50 strip:end");
    EXPECT_EQ(Input::Selected().Get(), &field->Node());
}

TEST_F(InputTest, EachPressOfTheBackKeyIsRaisedOnceInAFrameOfItsOwn)
{
    std::vector<int64_t> frames;
    Input::BackKey().Connect(page.Get(), [&] { frames.push_back(Time::FrameCount()); });
    auto const now = Time::FrameCount();
    Input::PressKey({.Code = Key::Escape});
    Input::PressKey({.Code = Key::Escape, .IsRepeat = true});
    Input::PressBack();
    StepFrames(4);

    auto const field = page->Child("field")->Add<Editable>();
    field->UsesKeys = true;
    Input::Select(&field->Node());
    Input::PressKey({.Code = Key::Escape});
    StepFrames(2);
    EXPECT_EQ(frames, (std::vector{now + 1, now + 2}));
}

}
