#pragma once

#include "player/script/SimpleEpisodeScriptProvider.h"
#include "player/stage/StageRegistries.h"
#include "screens/reading/backlog/ViewerLogModel.h"

#include <optional>
#include <vector>

namespace Plumvine::Screens::ViewerLogUtility
{

// Only narration and what a character says are logged.
std::optional<ViewerLogModel> Convert(Episode::IEpisodeScript const&, Episode::ICharacterRegistry const&);

// The line at the end position is among them.
std::vector<ViewerLogModel> BuildViewerLogs(Episode::IEpisodeScriptProvider const&, Episode::ICharacterRegistry const&, int endPosition);

}
