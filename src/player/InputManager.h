#pragma once

#include "engine/objects/Signal.h"
#include "player/IEngineService.h"

namespace Plumvine::Episode
{

class InputManager final : public Object, public IEngineService
{
public:
    // The host raises it when the reader taps the stage.
    Signal<> Continue;
};

using IInputManager = InputManager;

}
