#include "ui/controls/TabContentView.h"

#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(TabContentView);

void TabContentView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_content = ParameterAs<TabContentViewParameter>().Content;

    auto& content = m_content->Node();
    for (auto const& child : std::vector(Node().Children().begin(), Node().Children().end()))
    {
        if (child.get() != &content)
            child->SetActive(false);
    }
    content.SetParent(&Node());
    content.SetAsLastSibling();
    content.SetActive(true);
}

void TabContentView::Show()
{
    UIBase::Show();
    if (m_content)
        m_content->Show();
}

void TabContentView::Hide()
{
    if (m_content)
        m_content->Hide();
    UIBase::Hide();
}

}
