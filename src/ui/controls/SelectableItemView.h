#pragma once

#include "ui/UIBase.h"

#include <functional>

namespace Corvelle::UI
{

// For the content of a tab or of a toggle group's item that wants to show whether it is selected.
class ISelectableContent
{
public:
    virtual ~ISelectableContent() = default;

    virtual void OnSelect(bool animate) = 0;
    virtual void OnDeselect(bool animate) = 0;
};

using IToggleGroupItemContent = ISelectableContent;
using ITabBarItemContent = ISelectableContent;

// A button around a content view. A click is only reported: whoever owns the selection decides.
class SelectableItemView : public UIBase
{
public:
    Ref<UIBase> const& Content() const { return m_content; }
    bool IsSelected() const { return m_isSelected; }

    // Also shows the state On, for contents that have their looks from the layout.
    void SetSelected(bool isSelected, bool animate);

protected:
    void Adopt(Ref<UIBase> content, std::function<void()> onClick);

private:
    Ref<Button> m_button;

    Ref<UIBase> m_content;
    bool m_isSelected = false;

    TRELLIS_DESCRIBE(SelectableItemView, m_button)
};

}
