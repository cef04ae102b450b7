#pragma once

#include "engine/objects/Signal.h"
#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Workshop
{

struct NovelRoundParameters
{
    std::vector<int> EpisodeList; // The numbers in use, ascending.
    std::vector<int> AvailableList; // The free ones, ascending.
    Callback<int> OnClickOK;
    std::string MessageText;
    std::optional<int> SelectEpisode; // The present number of an episode that may move; none for a new one.
};

UI_VIEW(NovelRoundPopup, NovelRoundParameters, Const::UI::Path::NOVEL_ROUND_POPUP_PATH);

}
