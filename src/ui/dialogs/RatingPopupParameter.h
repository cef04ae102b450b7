#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIParameter.h"

namespace Corvelle::UI
{

struct RatingPopupParameter
{
    int IconCount = 5;
    int MinValue = 1; // The lowest score is always 1: this only raises a maximum that lies below it.
    int MaxValue = 10;
    int Value = 5;
    Callback<> OnCanceled;
    Callback<int> OnRated;
};

UI_VIEW(RatingPopup, RatingPopupParameter, "Popup/RatingPopup");

}
