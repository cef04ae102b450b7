#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIParameter.h"

#include <string>

namespace Corvelle::UI
{

struct BottomToastPopupParameter
{
    bool VisibleIcon = false;
    std::string Message;
    std::string ButtonText;
    float Duration = 2;
    float BottomHeight = 0; // Of the bar above which the toast rises.
    Callback<> OnClick;
};

UI_VIEW(BottomToastPopup, BottomToastPopupParameter, "Popup/BottomToastPopup", 999);

}
