#pragma once

#include "core/List.h"
#include "models/episodes/IllustrationModel.h"
#include "models/scripts/EpisodeScriptModel.h"

namespace Plumvine
{

struct ContentEpisodeScripts
{
    List<IEpisodeScriptModel> Scripts; // In the order of play.
    List<IllustrationModel> Illustrations;
};

}
