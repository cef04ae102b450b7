/*
 * Ties the floating button popup to its asset path and to a parameter type without fields.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct OwnSharedTicketsFloatingButtonPopupParameter
{
};

// It lies below every dialog.
UI_VIEW(
    OwnSharedTicketsFloatingButtonPopup, OwnSharedTicketsFloatingButtonPopupParameter, "Popup/OwnSharedTicketsFloatingButtonPopup", 998);

}
