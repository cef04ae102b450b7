#pragma once

#include "foundation/enums/ErrorCode.h"

namespace Corvelle::UI
{
class UIScene;
}

namespace Plumvine::Screens::ReportHelper
{

// For a novel or an episode that is no longer open, and no other code: the global error dialog, which then leads back to the scene, to a
// novel's page or to the home screen, whichever comes first. True when it is one of these codes.
bool ShowErrorPopup(Corvelle::UI::UIScene&, ErrorCode);

}
