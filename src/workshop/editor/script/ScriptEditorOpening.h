#pragma once

#include "engine/tasks/Task.h"
#include "workshop/editor/screen/WorkShopEpisodeScriptEditorViewParameter.h"

namespace Plumvine::Workshop
{

// Fetches the episode and its lines afresh, and reads the author's draft. Nothing when a request has failed, which the global dialog tells.
Task<std::optional<WorkShopEpisodeScriptEditorViewParameter>> LoadScriptEditorParameter(
    std::string novelTitle, int64_t episodeId, CancellationToken);

}
