#pragma once

#include "engine/input/KeyEvent.h"

#include <functional>
#include <string_view>

// For a host that can tell what a key means only when its turn has come: an earlier event of the same frame may move the focus.
namespace Trellis::Input
{

// Runs in the next frame, in order with all other events.
void Enqueue(std::function<void()>);

// These reach the selected object inside the call.
void DeliverKey(KeyEvent);
void DeliverText(std::string_view);
void DeliverComposition(std::string_view);

}
