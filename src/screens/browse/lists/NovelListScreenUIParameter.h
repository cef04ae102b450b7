/*
 * Describes a screen that holds a list of novels, and pairs five such screens with this one
 * parameter type and a layout each.
 */
#pragma once

#include "screens/browse/lists/NovelListViewParameter.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct NovelListScreenUIParameter
{
    NovelGradeType GradeType = NovelGradeType::ALL;
    std::string TitleText; // The top bar localises it.
    // Handed on whole to the list view, whose pages come from the OnFetchAsync in it.
    NovelListViewParameter ListViewParam;

    // Of the lists that fill a screen.
    static constexpr Insets contentPadding{.Top = 56, .Bottom = 32};
};

// The first three are empty subclasses of NovelBasicListScreen, so layout and parameter values
// make the whole difference between them.
UI_VIEW(RecentlyPublishedNovelListScreen, NovelListScreenUIParameter, "Screens/Main/RecentlyPublishedNovelListScreen");
UI_VIEW(ContentNovelListSearchingHashtagScreen, NovelListScreenUIParameter, "Screens/Main/ContentNovelListSearchingHashtagScreen");
UI_VIEW(ContentNovelListSearchingWriterScreen, NovelListScreenUIParameter, "Screens/Main/ContentNovelListSearchingWriterScreen");
UI_VIEW(SearchNovelListScreen, NovelListScreenUIParameter, "Screens/Main/SearchNovelListScreen");
UI_VIEW(NovelListScreen_Library, NovelListScreenUIParameter, "Screens/Main/NovelListScreen_Library");

}
