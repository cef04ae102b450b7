#pragma once

#include "ui/UIService.h"

namespace Plumvine::Screens
{

// True while the form that asked for a sign-in is on view. One that comes later is undone, since nobody waits for it any more.
bool KeepSignIn(UIService const&, Ref<UIScene> const& form);

}
