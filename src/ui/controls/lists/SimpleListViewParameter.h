#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "ui/controls/EmptyDataView.h"

#include <functional>
#include <optional>

namespace Corvelle::UI
{

TRELLIS_ENUM(PullToRefreshDirection, int, None, TopToBottom, BottomToTop);

// A list's own parameter may derive from this one; its rows are set up with it too.
struct SimpleListViewParameter
{
    Ref<Object> Presenter; // For the rows.

    // Gets the callback that says that the next page has come, has failed, or was not asked for.
    Callback<Callback<>> OnEndReached;

    // The indicator spins until the task ends. The token is cancelled with the view.
    std::function<Task<>(PullToRefreshDirection, CancellationToken)> OnPullToRefresh;

    // With it, the list shows its empty-data view whenever it is given no items.
    std::optional<EmptyData> Empty;

    // In place of the layout's.
    std::optional<Insets> ContentPadding;
};

}
