#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/controls/DefaultTabBarView.h"
#include "ui/controls/TabView.h"

namespace Plumvine
{

class TabsPage : public UIBase
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        auto const controller = std::make_shared<DefaultTabController>(2, 0);
        m_tabView->OnSetup(TabViewParameter{
            .Controller = controller,
            .TabBarBuilder = DefaultTabBarView::CreateTextTabBarBuilder({"NOVEL_TEXT_VERTICAL_INFORMATION", "NOVEL_TEXT_COMMENT"}, false),
            .ContentsBuilder = [this](UIService&) { return m_contents; },
        });
        m_allowsComments->ValueChanged.Connect(this, [controller](bool isOn) { controller->SetTabActive(1, isOn); });
    }

private:
    void OnShow() override { m_tabView->Show(); }
    void OnHide() override { m_tabView->Hide(); }

    Ref<TabView> m_tabView;
    std::vector<Ref<UIBase>> m_contents;
    Ref<Toggle> m_allowsComments;

    TRELLIS_DESCRIBE(TabsPage, m_tabView, m_contents, m_allowsComments)
};

TRELLIS_COMPONENT(TabsPage);

}
