#include "ui/controls/SelectableItemView.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SelectableItemView);

void SelectableItemView::SetSelected(bool isSelected, bool animate)
{
    m_isSelected = isSelected;
    ShowState(Node(), ControlState::On, isSelected);
    if (auto const content = m_content.As<ISelectableContent>())
        isSelected ? content->OnSelect(animate) : content->OnDeselect(animate);
}

void SelectableItemView::Adopt(Ref<UIBase> content, std::function<void()> onClick)
{
    m_content = std::move(content);
    m_content->Node().SetParent(&Node());
    m_button->OnClick(this, std::move(onClick));
}

}
