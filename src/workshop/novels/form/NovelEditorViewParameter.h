#pragma once

#include "core/List.h"
#include "foundation/enums/ContentEnums.h"
#include "foundation/settings/UIPath.h"
#include "models/novels/CoverSource.h"
#include "ui/UIParameter.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Workshop
{

// The screen answers with a bool: whether the novel was saved.
struct NovelEditorViewParameter
{
    struct NovelState
    {
        std::optional<int64_t> NovelId; // None for a new novel.
        Plumvine::Category Category = Category::None;
        std::string Title;
        std::string Synopsis;
        List<std::string> Tags;
        Plumvine::CoverSource CoverSource;

        static NovelState EMPTY() { return {}; }
    };

    NovelState NovelBase = NovelState::EMPTY();
};

UI_VIEW(NovelEditorScreen, NovelEditorViewParameter, Const::UI::Path::WORKSHOP_NOVEL_EDITOR_SCREEN_PATH);

}
