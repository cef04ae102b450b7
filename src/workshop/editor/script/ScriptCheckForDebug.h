#pragma once

#include "workshop/editor/script/ScriptChanges.h"

namespace Plumvine::Workshop
{

// For a developer who wonders why the server refuses these changes: logs what is wrong with them, as one warning.
void ScriptCheckForDebug(SavedScripts const&, std::span<ManagedEpisodeScriptModel const> changes);

}
