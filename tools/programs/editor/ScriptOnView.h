#pragma once

#include "models/scripts/EpisodeScriptModel.h"
#include "tools/journey/Journey.h"

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace Plumvine::Workshop
{

// What the script editor on view holds.
struct ScriptOnView
{
    int64_t EpisodeId = 0;
    std::vector<IEpisodeScriptModel> Rows; // With the cursor, whether they can be seen or not.

    // A silent line keeps no text, so it is left out.
    std::multiset<std::string> Texts() const;

    // Nothing when another screen is on view.
    static std::optional<ScriptOnView> Find();
};

// With the draft, if there is one.
void OpenInEditor(Journeys::Journey&, int64_t episodeId);

}
