#pragma once

#include "core/Result.h"
#include "models/novels/ContentNovelModel.h"
#include "screens/common/lists/ListTopViewWidget.h"
#include "screens/common/novel/NovelPlayButtonWidget.h"
#include "screens/common/novel/NovelTabViewWidget.h"
#include "screens/common/novel/NovelTitleWidget.h"
#include "ui/controls/lists/SimpleListViewParameter.h"

namespace Plumvine::Screens
{

// None is a fixed number of rows that do not scroll by themselves.
TRELLIS_ENUM(ListScrollType, int, None, Vertical, Horizontal);

struct NovelListViewParameter : SimpleListViewParameter
{
    ListScrollType ScrollType = ListScrollType::Vertical;
    int ItemCount = 20; // The rows of a fixed list.
    NovelTitleParameter TitleParam;
    PlayButtonParameter PlayButtonParam;
    ListTopViewWidgetParameter ListTopViewWidgetParam;
    NovelTabViewParameter TabViewParam;
    std::function<Task<Result<ContentNovelsModel>>(int64_t cursor)> OnFetchAsync;
};

}
