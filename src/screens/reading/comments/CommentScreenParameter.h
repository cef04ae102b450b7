#pragma once

#include "core/Shared.h"
#include "engine/reactive/ReactiveProperty.h"
#include "foundation/settings/UIPath.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "models/novels/ContentNovelModel.h"
#include "ui/UIParameter.h"

#include <map>

namespace Plumvine::Screens
{

// The comments of a novel or of an episode. With both, the novel decides.
struct CommentScreenParameter
{
    std::string TitleName; // Shown as it stands.
    Shared<ContentNovelModel> CurrentNovel;
    Shared<ContentEpisodeModel> CurrentEpisode;
    // The number of comments, which follows the reader's own. Without it the screen starts from that of the novel or episode.
    std::shared_ptr<ReactiveProperty<int64_t>> NovelCommentClientCount;
    std::optional<std::map<int64_t, std::optional<std::string>>> ModelNames; // Of episodes, by their ids.
};

UI_VIEW(CommentScreen, CommentScreenParameter, Const::UI::Path::NOVEL_COMMENT_SCREEN);

}
