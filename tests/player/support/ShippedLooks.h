#pragma once

#include "player/stage/StageRegistries.h"

namespace Plumvine::Testing
{

// Those of PlainStage, with the printers and title covers of the app's tables under their own ids.
Episode::StageRegistries WithShippedLooks();

// True when the object is active, and neither it, its graphic nor an ancestor is transparent.
bool CanBeSeen(SceneObject const&);

}
