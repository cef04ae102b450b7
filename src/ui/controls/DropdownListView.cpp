#include "ui/controls/DropdownListView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DropdownListItemContentView);
TRELLIS_COMPONENT(DropdownListItemView);
TRELLIS_COMPONENT(DropdownListAdapter);
TRELLIS_COMPONENT(DropdownListView);

void DropdownListItemContentView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    if (auto const fontSize = ParameterAs<DropdownListViewParameter>().FontSize)
        m_text->SetFontSize(*fontSize);
}

void DropdownListItemContentView::SetItem(std::string item)
{
    m_item = std::move(item);
    m_text->SetText(m_item);
}

void DropdownListItemContentView::SetLineVisibility(bool isVisible)
{
    m_line->SetActive(isVisible);
}

void DropdownListAdapter::SetItems(List<std::string> const& items)
{
    SimpleListAdapter::SetItems(items);
    Node().ChangeHints([this](LayoutHints& hints) { hints.MinSize.Y = std::min(static_cast<float>(ContentSize()), m_maxViewportHeight); });
}

void DropdownListView::UpdateContentView(DropdownListItemContentView& content, List<std::string> const& items, int index)
{
    content.SetLineVisibility(index + 1 != items.Count());
}

}
