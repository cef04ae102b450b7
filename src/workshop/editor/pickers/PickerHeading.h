#pragma once

#include "ui/UIBase.h"
#include "workshop/editor/pickers/PickerPresenter.h"

namespace Plumvine::Screens
{
class ListTitle;
}

namespace Plumvine::Workshop
{

// The words above a picker's list.
struct PickerHeading
{
    LocalKey Title;
    LocalKey Subtitle;

    void Show(Screens::ListTitle&) const;
    // With the tabs of recent and of all items. The latter is on.
    void ShowWithTabs(Screens::ListTitle&, Callback<TabState> onTab) const;
};

}
