#pragma once

#include "screens/browse/rows/NovelListItemView.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Plumvine::Screens
{

// All novel lists have one kind of item, so the attribute row alone tells them apart.
using NovelListAdapter = SimpleListAdapter<Shared<ContentNovelModel>>;
using NovelListScrollContainer = SimpleListView<Shared<ContentNovelModel>, NovelListItemView>;

}
