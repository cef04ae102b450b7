#pragma once

#include "ui/UIBase.h"
#include "ui/controls/TextBuilder.h"
#include "ui/controls/ToggleGroupController.h"

namespace Corvelle::UI
{

template<class TKey>
class ToggleGroupView;

struct SortingButtonGroupViewParameter
{
    using Options = std::function<std::vector<TextBuilder>(UIService&)>;

    Options OptionsBuilder;
    int InitialValue = 0;
    Callback<int> OnClick; // With the position of an option that is not the selected one.

    static Options CreateOptionsBuilder(std::vector<std::string> localKeys);
};

UI_VIEW(SortingButtonGroupView, SortingButtonGroupViewParameter, "Controls/SortingButtonGroup");

// One text button for each sort order. The selection moves only when the owner sets it; a value without a button selects none.
class SortingButtonGroupView : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    int SelectedValue() const { return m_controller->SelectedValue(); }
    void SetSelectedValue(int value) { m_controller->SetSelected(value, true); }

private:
    Ref<ToggleGroupView<int>> m_sortingButtonGroup;

    std::shared_ptr<DefaultToggleGroupController> m_controller = std::make_shared<DefaultToggleGroupController>(0);

    TRELLIS_DESCRIBE(SortingButtonGroupView, m_sortingButtonGroup)
};

}
