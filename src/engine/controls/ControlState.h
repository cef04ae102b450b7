#pragma once

#include "engine/base/Enum.h"

namespace Trellis
{

class SceneObject;

// Layouts and styles give an element a look for a state by putting the state before an attribute:
//     <Image sprite="Icons/heart-off" colour="white" on.sprite="Icons/heart-on" on.colour="accent" disabled.colour="line"/>
// The plain attribute must be there as well, to go back to. Of two states that hold, the later one in this list wins; "on.disabled.colour"
// asks for both.
TRELLIS_ENUM(ControlState, uint8_t, On, Focused, Error, Pressed, Disabled);

// Gives the object and all below it their look for the state, or takes it back. Controls do this for their own states, and keep those
// when they lie below the object.
void ShowState(SceneObject&, ControlState, bool holds);

}
