/*
 * Plays the user's finger: shows a layout, finds points on it, and sends pointer events, each
 * followed by a frame in which the engine can react.
 */
#include "tests/engine/support/Touch.h"

#include "engine/input/Input.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "tests/engine/support/Frames.h"

namespace Trellis::Testing
{

Ref<SceneObject> ShowOnCanvas(std::string_view xml)
{
    auto const canvas = SceneObject::Create("Canvas");
    canvas->Add<Canvas>();
    // The instance id gives each canvas a layout path of its own.
    auto const path = "Test/" + std::to_string(canvas->InstanceId());
    DefineLayout(path, xml);
    auto root = Instantiate(path, canvas.Get());
    StepSeconds(0.3);
    return root;
}

Vec2 At(float left, float top)
{
    // Flips the vertical axis: on a screen 600 high, a top of 20 becomes 580.
    return {left, Platform::Get().ScreenSize().ToVec2().Y - top};
}

Vec2 MiddleOf(SceneObject const& object)
{
    return object.WorldRect().Center();
}

void PressAt(Vec2 point)
{
    Input::PointerDown(point);
    StepFrames();
}

void MoveTo(Vec2 point)
{
    Input::PointerMove(point);
    StepFrames();
}

void ReleasePointer()
{
    Input::PointerUp(Input::PointerPosition());
    StepFrames();
}

void TapAt(Vec2 point)
{
    PressAt(point);
    ReleasePointer();
}

void Tap(SceneObject const& object)
{
    StepFrames();
    StepUntil([&] { return Input::TakesClickAt(MiddleOf(object)); });
    // Measured again, since the object may have moved during the wait.
    TapAt(MiddleOf(object));
}

}
