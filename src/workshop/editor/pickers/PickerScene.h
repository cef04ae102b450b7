#pragma once

#include "screens/common/navigation/TopBarScene.h"
#include "workshop/editor/pickers/PickerPresenter.h"

namespace Plumvine::Screens
{
class ListTitle;
}

namespace Plumvine::Workshop
{

// A page with a list to pick from. It has no way to cancel: going back answers with what is selected.
class PickerScene : public Screens::TopBarScene
{
protected:
    struct Headings
    {
        std::string_view Title;
        std::string_view ListTitle;
        LocalKey Subtitle;
    };

    void SetUpHeadings(Headings const&, Callback<> onBack);
    // The same with the tabs of recent and of all items. The latter is on.
    void SetUpHeadings(Headings const&, Callback<> onBack, Callback<TabState> onTab);

    Ref<Screens::ListTitle> m_listTitle;

private:
    std::string SubtitleOf(Headings const&) const;

    TRELLIS_DESCRIBE(PickerScene, m_listTitle)
};

}
