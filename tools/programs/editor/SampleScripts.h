#pragma once

#include "engine/tasks/Task.h"
#include "workshop/editor/screen/WorkShopEpisodeScriptEditorViewParameter.h"

#include <functional>

// For journeys and benchmarks of the script editor. The episode's author is signed in; a refused request throws.
namespace Plumvine::Workshop::SampleScripts
{

Task<WorkShopEpisodeScriptEditorViewParameter> LoadParameter(int64_t episodeId);

// Changes the lines on the server as another device would: an editor that is open hears nothing of it.
Task<> Rewrite(int64_t episodeId, std::function<void(std::vector<IEpisodeScriptModel>&)> change);

// With the order id that an editor would give it.
void Append(std::vector<IEpisodeScriptModel>& lines, IEpisodeScriptModel const&);

// Cuts the lines off, or repeats them.
void Resize(std::vector<IEpisodeScriptModel>& lines, size_t count);

}
