#pragma once

#include "engine/base/Enum.h"
#include "foundation/enums/ContentEnums.h"

#include <string>

namespace Plumvine
{

// The categories of the readers, in the order of their tabs. Authors and the server use Category.
TRELLIS_ENUM(ContentCategory, int, None, RomanceModern, RomanceHistory, RomanceFantasy, RomanceBL, RomanceGL, FantasyGeneral, FantasyModern,
    FantasyMartial, Sports);

Category ToCategory(ContentCategory);
std::string GetLocalKey(ContentCategory);

// None for a main category.
ContentCategory ToContentCategory(Category);

// A main category stands for its first tab.
ContentCategory ToContentCategoryForTab(Category);

}
