#pragma once

#include "screens/browse/lists/NovelPageSource.h"
#include "screens/common/lists/ListTopViewWidget.h"
#include "screens/common/novel/NovelPlayButtonWidget.h"
#include "screens/common/novel/NovelTabViewWidget.h"
#include "screens/common/novel/NovelTitleWidget.h"
#include "ui/controls/lists/SimpleListViewParameter.h"

namespace Plumvine::Screens
{

// None is a fixed number of rows, for a list inside a page that scrolls. The direction of the others is the layout's.
TRELLIS_ENUM(ListScrollType, int, None, Vertical, Horizontal);

// The rows get it too, with the list's presenter filled in.
struct NovelListViewParameter : SimpleListViewParameter
{
    ListScrollType ScrollType = ListScrollType::Vertical;
    int ItemCount = 20; // The rows of a fixed list.
    NovelTitleParameter TitleParam;
    PlayButtonParameter PlayButtonParam;
    ListTopViewWidgetParameter ListTopViewWidgetParam;
    NovelTabViewParameter TabViewParam;
    NovelPageSource OnFetchAsync;
};

}
