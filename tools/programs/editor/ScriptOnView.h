#pragma once

#include "core/Namespaces.h"
#include "tools/journey/Journey.h"

#include <set>
#include <string>

namespace Plumvine::Workshop
{

class WorkShopEpisodeScriptPresenter;

// Empty when another screen than the script editor is on view.
Ref<WorkShopEpisodeScriptPresenter> FindScriptOnView();

// What stands in its lines. A silent line keeps no text, so it is left out.
std::multiset<std::string> TextsOf(WorkShopEpisodeScriptPresenter const&);

// With the draft, if there is one.
void OpenInEditor(Journeys::Journey&, int64_t episodeId);

}
