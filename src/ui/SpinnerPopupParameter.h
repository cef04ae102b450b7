#pragma once

#include "engine/base/Enum.h"
#include "ui/UIParameter.h"

namespace Corvelle::UI
{

TRELLIS_ENUM(SpinnerType, int, Default, IconOnly, Invisible);

struct SpinnerPopupParameter
{
    SpinnerType Type = SpinnerType::Default;
};

UI_VIEW(SpinnerPopup, SpinnerPopupParameter, "Popup/SpinnerPopup");

}
