#include "screens/browse/library/LibraryScreenTabView.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/controls/DefaultTabBarView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(LibraryScreenTabView);

void LibraryScreenTabView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& values = ParameterAs<LibraryScreenTabViewParameter>();
    std::vector<std::string> const names{
        "LIBRARY_TEXT_RECENT_LIST", "LIBRARY_TEXT_PREFERENCE_NOVEL", "LIBRARY_TEXT_TICKET_STORAGE_HISTORY"};
    m_tabs = std::make_shared<DefaultTabController>(static_cast<int>(names.size()), m_markedIndex);
    for (auto const index : values.ExcludeIndexes)
        m_tabs->SetTabActive(index, false);
    DefaultTabBarView::CreateTextTabBarBuilder(names, true)(Service(), m_tabs)->Node().SetParent(&Node());
    m_tabs->OnTabIndexChanged.Connect(this,
        [this, selected = values.Index](int index)
        {
            if (std::exchange(m_markedIndex, index) != index)
                selected->Set(index);
        });
}

void LibraryScreenTabView::OnUpdateView(int index)
{
    m_markedIndex = index;
    m_tabs->SetTabIndex(index);
}

}
