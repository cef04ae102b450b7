#include "workshop/editor/pickers/PickerScene.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/common/lists/ListTitle.h"

namespace Plumvine::Workshop
{

using namespace Screens;

TRELLIS_COMPONENT(PickerScene);

void PickerScene::SetUpHeadings(Headings const& headings, Callback<> onBack)
{
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = std::string(headings.Title), .BackButton = {.OnClick = std::move(onBack)}});
    m_listTitle->UpdateUI(GetString(headings.ListTitle), SubtitleOf(headings));
}

void PickerScene::SetUpHeadings(Headings const& headings, Callback<> onBack, Callback<TabState> onTab)
{
    SetUpHeadings(headings, std::move(onBack));
    m_listTitle->UpdateUI(GetString(headings.ListTitle), SubtitleOf(headings), GetString("COMMON_TEXT_RECENTLY_USE"),
        GetString("COMMON_TEXT_ALL"), {this, [onTab] { onTab(TabState::LATEST); }}, {this, [onTab] { onTab(TabState::ALL); }});
    m_listTitle->InitToggle(ListTitle::InitializeToggle::Toggle2);
}

std::string PickerScene::SubtitleOf(Headings const& headings) const
{
    return headings.Subtitle.Value().empty() ? "" : GetString(headings.Subtitle);
}

}
