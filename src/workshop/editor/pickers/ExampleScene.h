#pragma once

#include "player/script/EpisodeScript.h"
#include "player/stage/StageRegistries.h"

namespace Plumvine
{
struct BackgroundTableRowData;
}

namespace Plumvine::Workshop
{

// The bare stage on which a picker plays its example: one background, without music or effect.
struct ExampleScene
{
    Episode::StageRegistries Registries;
    Episode::BackgroundEpisodeScript Background;

    // Without a row the stage is empty.
    static ExampleScene On(std::shared_ptr<BackgroundTableRowData const> const&);
};

}
