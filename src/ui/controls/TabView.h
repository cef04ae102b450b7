#pragma once

#include "ui/controls/TabBarView.h"

namespace Corvelle::UI
{

class TabContentView;

struct TabViewParameter
{
    std::shared_ptr<ITabController> Controller;
    UI::TabBarBuilder TabBarBuilder;
    TabContentsBuilder ContentsBuilder;
    int Tab_Index = 0; // Replaces the controller's own initial tab.
};

UI_VIEW(TabView, TabViewParameter, "Screens/Common/Tab/TabView");

// A tab bar above the content of the selected tab. It takes the contents from wherever they are in the tree.
class TabView : public UIBase
{
public:
    // Throws InvalidOperation without a controller.
    void OnSetup(UIParameter const&) override;
    void Show() override;
    void Hide() override;

    ITabController& Controller() const { return *ParameterAs<TabViewParameter>().Controller; }

private:
    Ref<TabContentView> ContentAt(int index) const;
    void OnTabIndexChanged(int index) const;

    Ref<SceneObject> m_tabBarContainer;
    Ref<SceneObject> m_contentContainer;

    Ref<TabBarView> m_tabBarView;
    std::vector<Ref<TabContentView>> m_contents;

    TRELLIS_DESCRIBE(TabView, m_tabBarContainer, m_contentContainer)
};

}
