#pragma once

#include "ui/UIPopup.h"

namespace Corvelle::UI
{

// How the dim and the dialog of a popup come and go.
class PopupMotion
{
public:
    static void PlayEntrance(UIPopup&);

    // The popup is gone at once, so that its answer waits for nothing. The pictures and texts of its dim and dialog stay to fade out.
    static void DestroyWithExit(UIPopup&);
};

}
