#pragma once

#include "player/stage/StageRegistries.h"

namespace Plumvine::Testing
{

// Those of PlainStage, with the printers and title covers that the app's tables name. The narration box has its table's id here.
Episode::StageRegistries WithShippedLooks();

// True when the object is active, and neither it, its graphic nor an ancestor is transparent.
bool CanBeSeen(SceneObject const&);

}
