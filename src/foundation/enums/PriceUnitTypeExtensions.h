#pragma once

#include "foundation/enums/ContentEnums.h"

#include <string>

namespace Plumvine
{

std::string GetPriceString(PriceUnitType, double price);

}
