/*
 * Registers the settlement screen under its layout path, with a parameter that carries no data.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

struct AdjustPremiumWriterScreenParameter
{
};

UI_VIEW(AdjustPremiumWriterScreen, AdjustPremiumWriterScreenParameter, "Screens/WorkShop/Settlement/AdjustPremiumWriterScreen");

}
