#pragma once

#include "player/script/EpisodeScript.h"
#include "player/stage/StageRegistries.h"

namespace Plumvine
{
class AppTableMgr;
}

namespace Plumvine::Workshop
{

// The bare stage on which a picker plays its example: one background, without music or effect.
struct ExampleScene
{
    Episode::StageRegistries Registries;
    Episode::BackgroundEpisodeScript Background;

    // The table's first background stands in for an unknown one.
    static ExampleScene On(AppTableMgr const&, int backgroundId);
};

}
