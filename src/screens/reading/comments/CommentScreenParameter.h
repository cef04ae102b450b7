#pragma once

#include "core/Shared.h"
#include "engine/objects/Signal.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "models/novels/ContentNovelModel.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

// The comments of a novel or of an episode. With both, the novel decides.
struct CommentScreenParameter
{
    std::string TitleName; // Shown as it stands.
    Shared<ContentNovelModel> CurrentNovel;
    Shared<ContentEpisodeModel> CurrentEpisode;
};

UI_VIEW(CommentScreen, CommentScreenParameter, "Screens/Comment/CommentScreen");

}
