/*
 * Carries what the novel editor starts from, either an empty state or a copy of a stored novel's
 * fields, and ties this parameter to the screen and its path.
 */
#pragma once

#include "core/List.h"
#include "foundation/enums/ContentEnums.h"
#include "foundation/settings/UIPath.h"
#include "models/novels/CoverSource.h"
#include "models/workshop/WorkshopNovelModel.h"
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

        static NovelState Of(WorkshopNovelModel const& novel)
        {
            // Fills the fields by position, so this order has to match the order of declaration
            // above.
            return {novel.Id, novel.Category, novel.Title, novel.Synopsis, novel.HashTags, novel.Cover};
        }
    };

    // Left alone, it describes a new novel, since the empty state has no NovelId.
    NovelState NovelBase = NovelState::EMPTY();
};

UI_VIEW(NovelEditorScreen, NovelEditorViewParameter, Const::UI::Path::WORKSHOP_NOVEL_EDITOR_SCREEN_PATH);

}
