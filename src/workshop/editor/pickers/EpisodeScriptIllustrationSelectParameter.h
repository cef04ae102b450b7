#pragma once

#include "foundation/settings/UIPath.h"
#include "models/episodes/IllustrationModel.h"
#include "models/scripts/EpisodeScriptModel.h"
#include "ui/UIParameter.h"

#include <cstdint>

namespace Plumvine::Workshop
{

class IUsedIllustrationHandler;

// The screen answers with an IllustrationSource. It uploads, replaces and deletes at once, so the opener fetches its uploads again.
struct EpisodeScriptIllustrationSelectParameter
{
    Ref<IUsedIllustrationHandler> UsedIllustrationHandler;
    List<IllustrationModel> UserIllustModels;
    int64_t NovelId = 0;
    int64_t EpisodeId = 0;
    IllustrationSource Illustration; // Empty for a new line.
};

UI_VIEW(EpisodeScriptIllustrationSelectScreen, EpisodeScriptIllustrationSelectParameter,
    Const::UI::Path::WORKSHOP_ILLUSTRATION_SELECT_SCREEN_PATH);

}
