#pragma once

#include "core/Namespaces.h"
#include "ui/UIService.h"

namespace Plumvine
{

// Opens the one of the two login screens that the settings choose.
void ShowLoginScene(UIService&, SceneOptions = {});

}
