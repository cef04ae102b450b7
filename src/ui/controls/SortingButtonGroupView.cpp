#include "ui/controls/SortingButtonGroupView.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/controls/DefaultToggleGroupItemContentView.h"
#include "ui/controls/ToggleGroupView.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SortingButtonGroupView);

namespace
{

DefaultToggleGroupViewParameter::Contents BuildContents(std::vector<TextBuilder> const& labels)
{
    DefaultToggleGroupViewParameter::Contents contents;
    for (auto const& label : labels)
    {
        auto const content = Instantiate<DefaultToggleGroupItemContentView>("Screens/Common/List/GeneralList/SortingButton/ItemContent");
        content->OnSetup(DefaultToggleGroupItemContentViewParameter{label});
        contents.emplace_back(static_cast<int>(contents.size()), content);
    }
    return contents;
}

}

SortingButtonGroupViewParameter::Options SortingButtonGroupViewParameter::CreateOptionsBuilder(std::vector<std::string> localKeys)
{
    return [localKeys = std::move(localKeys)](UIService&) { return CreateTextBuilders(localKeys); };
}

void SortingButtonGroupView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<SortingButtonGroupViewParameter>();
    auto const labels = settings.OptionsBuilder ? settings.OptionsBuilder(Service()) : std::vector<TextBuilder>();
    SetSelectedValue(settings.InitialValue);

    auto const onClick = [this, report = settings.OnClick](DefaultToggleGroupItemView& item)
    {
        if (item.Key() != SelectedValue())
            report(item.Key());
    };
    m_sortingButtonGroup->OnSetup(DefaultToggleGroupViewParameter{
        .Controller = m_controller,
        .ContentsBuilder = [labels](UIService&) { return BuildContents(labels); },
        .OnClick = {this, onClick},
    });
}

}
