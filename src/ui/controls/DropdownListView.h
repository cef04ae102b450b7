#pragma once

#include "engine/Controls.h"
#include "ui/controls/ToggleListView.h"

namespace Corvelle::UI
{

struct DropdownListViewParameter : ToggleListViewParameter<std::string, std::string>
{
    std::optional<float> FontSize; // In place of that in the rows' layout.
};

UI_VIEW(DropdownListItemContentView, DropdownListViewParameter, "Controls/DropdownListItemContent");

class DropdownListItemContentView : public ToggleListItemContentView<std::string>
{
public:
    void OnSetup(UIParameter const&) override;

    std::string const& Item() const override { return m_item; }
    void SetItem(std::string) override;
    void SetLineVisibility(bool);

private:
    Ref<Text> m_text;
    Ref<SceneObject> m_line;

    std::string m_item;

    TRELLIS_DESCRIBE(DropdownListItemContentView, m_text, m_line)
};

using DropdownListItemView = ToggleListItemView<std::string, std::string, DropdownListItemContentView>;

// Grows with its options up to a height, and scrolls beyond that.
class DropdownListAdapter : public SimpleListAdapter<std::string, DropdownListItemView>
{
public:
    void SetItems(List<std::string> const&) override;

private:
    float m_maxViewportHeight = 0;

    TRELLIS_DESCRIBE(DropdownListAdapter, m_maxViewportHeight)
};

class DropdownListView : public ToggleListView<std::string, std::string, DropdownListItemView, DropdownListItemContentView>
{
private:
    void UpdateContentView(DropdownListItemContentView&, List<std::string> const& items, int index) override;
};

}
