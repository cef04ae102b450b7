#pragma once

#include "core/Namespaces.h"
#include "engine/tasks/Task.h"

namespace Corvelle::UI
{
class UIService;
}

namespace Plumvine::Screens::ScreenUtility
{

void ShowSearchScreen(UIService&);
void ShowShopScreen(UIService&);

// For what is told after the error dialog, which also speaks of a reply that got lost.
Task<> UntilUncovered(Ref<UIService>, CancellationToken = {});

}
