/*
 * Registers the application screen under its layout path, with a parameter that carries no data.
 */
#pragma once

#include "ui/UIParameter.h"

namespace Plumvine::Workshop
{

struct ApplyForPremiumWriterScreenParameter
{
};

UI_VIEW(ApplyForPremiumWriterScreen, ApplyForPremiumWriterScreenParameter, "Screens/WorkShop/Settlement/ApplyForPremiumWriterScreen");

}
