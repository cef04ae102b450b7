/*
 * Ties the ranking screen to its path and to a parameter without fields.
 */
#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct RankingScreenParameter
{
};

UI_VIEW(NovelListScreen_Ranking, RankingScreenParameter, Const::UI::Path::NOVEL_LIST_SCREEN_RANKING_PATH);

}
