#pragma once

#include "foundation/settings/UIPath.h"
#include "player/script/SimpleEpisodeScriptProvider.h"
#include "player/stage/StageRegistries.h"
#include "ui/UIParameter.h"

#include <string>

namespace Plumvine::Workshop
{

// The screen gives no answer.
struct PreviewScreenParameter
{
    std::string Title;
    Episode::StageRegistries Registries;
    Episode::IEpisodeScriptProvider EpisodeScriptProvider;
    int StartPosition = 0;
};

UI_VIEW(PreviewScreen, PreviewScreenParameter, Const::UI::Path::WORKSHOP_PREVIEW_SCREEN_PATH);

}
