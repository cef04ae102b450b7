#pragma once

#include "engine/base/Geometry.h"
#include "engine/input/KeyEvent.h"
#include "engine/objects/Signal.h"

#include <string>

namespace Trellis
{

class SceneObject;

namespace Input
{

// The host and tests put events in here; they are delivered in order in the next frame. Positions are screen pixels from the lower left
// corner.
void PointerDown(Vec2 position);
void PointerMove(Vec2 position);
void PointerUp(Vec2 position);
void CancelPointer(); // Ends the press without a click, as when the window loses the pointer.
void Scroll(Vec2 position, Vec2 notches);
void PressKey(KeyEvent);
void TypeText(std::string);
void Compose(std::string);
void PressBack();

Vec2 PointerPosition();
int ClickCount(); // 2 from the second press of a double click on.
bool IsPointerDown();

// The object that gets keys and text. The former one hears OnDeselect, then the new one OnSelect.
Ref<SceneObject> Selected();
void Select(SceneObject*);

// What covers the window, as a dialog does. An object that is selected behind it keeps the keyboard except for Escape, and no press
// deselects it.
void SetCover(SceneObject*);
bool IsSelectedBehindCover();

// Whether a press here would now be a click on what lies there. It is none on what has come on view after its person decided to press.
bool TakesClickAt(Vec2);

// Handlers work on behalf of this object, such as the screen on view.
void WorkFor(Ref<Object>);

// Raised once for each press of the back key, after the updates of a frame.
Signal<>& BackKey();

// The frontmost object that takes a touch at this point.
Ref<SceneObject> HitTest(Vec2 position);

// The same, as if there were no other layers than the one in which this object lies.
Ref<SceneObject> HitTestInLayerOf(SceneObject const&, Vec2 position);

}

}
