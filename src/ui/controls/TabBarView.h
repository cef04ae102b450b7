#pragma once

#include "ui/controls/SelectableItemView.h"
#include "ui/controls/TabController.h"

namespace Corvelle::UI
{

// One view for each tab, in their order.
using TabContentsBuilder = std::function<std::vector<Ref<UIBase>>(UIService&)>;

struct TabBarItemViewParameter
{
    Callback<> OnClick;
    Ref<UIBase> Content;
};

class TabBarItemView : public SelectableItemView
{
public:
    void OnSetup(UIParameter const&) override;
};

struct TabBarViewParameter
{
    std::shared_ptr<ITabController> Controller;
    TabContentsBuilder TabBarItemContentsBuilder;
};

// One item for each active tab; a click asks the controller for that tab.
class TabBarView : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    std::vector<Ref<TabBarItemView>> const& TabBarItems() const { return m_tabBarItems; }
    ITabController& Controller() const { return *ParameterAs<TabBarViewParameter>().Controller; }

protected:
    // Empty for an index without an item.
    Ref<TabBarItemView> ItemAt(int index) const;

private:
    void ShowSelection(int index, bool isSelected, bool animate) const;
    void ShowActivity(int index) const;

    std::string m_tabBarItemPrefab;
    Ref<SceneObject> m_tabBarItemsContainer;

    std::vector<Ref<TabBarItemView>> m_tabBarItems;

    TRELLIS_DESCRIBE(TabBarView, m_tabBarItemPrefab, m_tabBarItemsContainer)
};

using TabBarBuilder = std::function<Ref<TabBarView>(UIService&, std::shared_ptr<ITabController>)>;

}
