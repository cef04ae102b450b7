#pragma once

#include "engine/base/Color.h"
#include "foundation/enums/UIEnums.h"

namespace Plumvine
{

// The alpha is cut to a whole byte. Throws std::invalid_argument for a negative one.
Color GetColor(UIColorType, float alpha = 1);

}
