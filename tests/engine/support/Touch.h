#pragma once

#include "engine/objects/SceneObject.h"

#include <string_view>

namespace Trellis::Testing
{

// Builds the layout below a canvas of its own, and lets pass what a person needs to see it.
Ref<SceneObject> ShowOnCanvas(std::string_view xml);

// A point of the screen as layouts count: from the upper left corner.
Vec2 At(float left, float top);
Vec2 MiddleOf(SceneObject const&);

// Each of these lets a frame pass.
void PressAt(Vec2);
void MoveTo(Vec2);
void ReleasePointer();

void TapAt(Vec2);

// Waits until a press counts.
void Tap(SceneObject const&);

}
