#include "ui/controls/TabBarView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(TabBarItemView);
TRELLIS_COMPONENT(TabBarView);

void TabBarItemView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<TabBarItemViewParameter>();
    Adopt(settings.Content, settings.OnClick);
}

void TabBarView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    for (auto const& content : ParameterAs<TabBarViewParameter>().TabBarItemContentsBuilder(Service()))
    {
        auto const index = static_cast<int>(m_tabBarItems.size());
        m_tabBarItems.push_back(Instantiate<TabBarItemView>(m_tabBarItemPrefab, m_tabBarItemsContainer.Get()));
        m_tabBarItems.back()->OnSetup(TabBarItemViewParameter{{this, [this, index] { Controller().SetTabIndex(index); }}, content});
        ShowSelection(index, index == Controller().TabIndex(), false);
        ShowActivity(index);
    }

    Controller().OnTabIndexChanged.Connect(this,
        [this](int index)
        {
            ShowSelection(Controller().PreviousTabIndex(), false, true);
            ShowSelection(index, true, true);
        });
    Controller().OnTabActivated.Connect(this, [this](int index) { ShowActivity(index); });
    Controller().OnTabInactivated.Connect(this, [this](int index) { ShowActivity(index); });
}

Ref<TabBarItemView> TabBarView::ItemAt(int index) const
{
    return index >= 0 && index < std::ssize(m_tabBarItems) ? m_tabBarItems[index] : nullptr;
}

void TabBarView::ShowSelection(int index, bool isSelected, bool animate) const
{
    if (auto const item = ItemAt(index))
        item->SetSelected(isSelected, animate);
}

void TabBarView::ShowActivity(int index) const
{
    if (auto const item = ItemAt(index))
        item->Node().SetActive(Controller().IsTabActive(index));
}

}
