#include "ui/controls/TabView.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"
#include "ui/controls/TabContentView.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(TabView);

void TabView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<TabViewParameter>();
    if (!settings.Controller)
        throw InvalidOperation("a tab view needs a controller");
    Controller().SetTabIndex(settings.Tab_Index);

    for (auto const& content : settings.ContentsBuilder(Service()))
    {
        auto const page = UIService::Load<TabContentView>(m_contentContainer.Get());
        page->OnSetup(TabContentViewParameter{content});
        page->Node().SetActive(std::ssize(m_contents) == Controller().TabIndex());
        m_contents.push_back(page);
    }

    m_tabBarView = settings.TabBarBuilder(Service(), settings.Controller);
    if (m_tabBarView->Node().Parent() != m_tabBarContainer.Get())
        m_tabBarView->Node().SetParent(m_tabBarContainer.Get());
    Controller().OnTabIndexChanged.Connect(this, [this](int index) { OnTabIndexChanged(index); });
}

void TabView::Show()
{
    UIBase::Show();
    m_tabBarView->Show();
    if (auto const content = ContentAt(Controller().TabIndex()))
        content->Show();
}

void TabView::Hide()
{
    if (auto const content = ContentAt(Controller().TabIndex()))
        content->Hide();
    m_tabBarView->Hide();
    UIBase::Hide();
}

Ref<TabContentView> TabView::ContentAt(int index) const
{
    return index >= 0 && index < std::ssize(m_contents) ? m_contents[index] : nullptr;
}

void TabView::OnTabIndexChanged(int index) const
{
    if (auto const former = ContentAt(Controller().PreviousTabIndex()))
        former->Hide();
    if (auto const content = ContentAt(index))
        content->Show();
}

}
