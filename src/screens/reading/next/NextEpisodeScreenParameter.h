#pragma once

#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Screens
{

struct NextEpisodeScreenParameter
{
    int64_t NovelId = 0;
    int64_t EpisodeId = 0; // The one that was just finished.
};

UI_VIEW(NextEpisodeScreen, NextEpisodeScreenParameter, "Screens/Content/NextEpisodeScreen");

}
