/*
 * Two plain bundles that keep a list of managed scripts together with its time and cursor, or with
 * the episode just created.
 */
#pragma once

#include "core/List.h"
#include "core/Shared.h"
#include "models/scripts/ManagedEpisodeScriptModel.h"
#include "models/workshop/WorkshopEpisodeModel.h"

#include <cstdint>

namespace Plumvine
{

struct WorkshopScripts
{
    int64_t UpdatedAt = 0; // Unix milliseconds, like the time of a local draft.
    int64_t CursorPosition = 0;
    List<ManagedEpisodeScriptModel> Scripts;
};

struct CreatedEpisode
{
    Shared<WorkshopEpisodeModel> Episode;
    List<ManagedEpisodeScriptModel> Scripts;
};

}
