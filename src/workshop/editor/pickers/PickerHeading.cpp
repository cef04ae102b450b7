#include "workshop/editor/pickers/PickerHeading.h"

#include "screens/common/lists/ListTitle.h"
#include "ui/UIService.h"

namespace Plumvine::Workshop
{

using Screens::ListTitle;

namespace
{

std::string TextOf(LocalKey const& key)
{
    return key.Value().empty() ? "" : UIService::GetString(key);
}

}

void PickerHeading::Show(ListTitle& header) const
{
    header.UpdateUI(TextOf(Title), TextOf(Subtitle));
}

void PickerHeading::ShowWithTabs(ListTitle& header, Callback<TabState> onTab) const
{
    header.UpdateUI(TextOf(Title), TextOf(Subtitle), TextOf("COMMON_TEXT_RECENTLY_USE"), TextOf("COMMON_TEXT_ALL"),
        {&header, [onTab] { onTab(TabState::LATEST); }}, {&header, [onTab] { onTab(TabState::ALL); }});
    header.InitToggle(ListTitle::InitializeToggle::Toggle2);
}

}
