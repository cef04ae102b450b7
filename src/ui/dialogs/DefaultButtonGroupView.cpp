/*
 * Builds the button row of a dialog from descriptions of its buttons. The factories turn each
 * description into a ButtonContentBuilder and the list of these into a DialogViewBuilder; no view
 * is created until a dialog calls that builder with itself. The group view's OnSetup then makes an
 * item view for each content builder, and the item view runs the builder to wire its button and
 * get what the button shows.
 */
#include "ui/dialogs/DefaultButtonGroupView.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/LayoutGroup.h"
#include "ui/dialogs/DialogPopup.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DefaultButtonGroupView);
TRELLIS_COMPONENT(DefaultButtonGroupItemView);

namespace
{

// View's parameter type must be the type of description.Look. The lambda owns its description, so
// the builder can outlive the caller's copy and be run again.
template<class View, class Description>
ButtonContentBuilder ContentBuilderFor(Description description)
{
    return [description = std::move(description)](DialogPopup& dialog, Button& button, int)
    {
        // The handler gets its own copy of the callback but only a reference to the dialog, so the
        // dialog must still exist when the click comes.
        button.OnClick(&dialog, [&dialog, onClick = description.OnClick] { onClick(dialog); });
        return dialog.CreateView<View>(description.Look);
    };
}

template<class View, class Description>
DialogViewBuilder GroupBuilderFor(std::vector<Description> const& descriptions)
{
    std::vector<ButtonContentBuilder> builders;
    for (auto const& description : descriptions)
        builders.push_back(ContentBuilderFor<View>(description));
    // The element type selects the overload for ready content builders, so this does not lead back
    // here.
    return DefaultButtonGroupView::CreateBuilder(std::move(builders));
}

}

DefaultButtonGroupView::TextButton DefaultButtonGroupView::TextButton::Create(
    DialogText text, DialogColor color, Callback<DialogPopup&> onClick)
{
    return {{std::move(text), color}, std::move(onClick)};
}

DefaultButtonGroupView::TwoLinesTextButton DefaultButtonGroupView::TwoLinesTextButton::Create(DialogText mainText,
    DialogColor mainTextColor, std::string subIconName, DialogColor subIconColor, DialogText subText, DialogColor subTextColor,
    Callback<DialogPopup&> onClick)
{
    return {
        {std::move(mainText), mainTextColor, std::move(subIconName), subIconColor, std::move(subText), subTextColor}, std::move(onClick)};
}

DialogViewBuilder DefaultButtonGroupView::CreateBuilder(std::vector<ButtonContentBuilder> builders)
{
    // The captured list is const and therefore copied into each view's parameter, which lets one
    // builder make several views.
    return [builders = std::move(builders)](DialogPopup& dialog) { return dialog.CreateView<DefaultButtonGroupView>({&dialog, builders}); };
}

DialogViewBuilder DefaultButtonGroupView::CreateBuilder(std::vector<TextButton> const& buttons)
{
    return GroupBuilderFor<DefaultTextButtonView>(buttons);
}

DialogViewBuilder DefaultButtonGroupView::CreateBuilder(std::vector<TwoLinesTextButton> const& buttons)
{
    return GroupBuilderFor<Default2LinesTextButtonView>(buttons);
}

ButtonContentBuilder DefaultButtonGroupView::CreateTextButtonContentBuilder(TextButton button)
{
    return ContentBuilderFor<DefaultTextButtonView>(std::move(button));
}

ButtonContentBuilder DefaultButtonGroupView::CreateTwoLinesTextButtonContentBuilder(TwoLinesTextButton button)
{
    return ContentBuilderFor<Default2LinesTextButtonView>(std::move(button));
}

void DefaultButtonGroupView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& [popup, builders] = ParameterAs<DefaultButtonGroupViewParameter>();
    auto const count = static_cast<int>(builders.size());
    // The padding shrinks with the number of buttons: with 64 and 0.5, one button gets 64, two get
    // 32 and three get 16. trunc drops fractions, so eight buttons get 0 rather than 0.5. Without
    // buttons the exponent is -1, but the loop then never uses the result.
    auto const padding
        = std::trunc(m_buttonHorizontalPadding * std::pow(m_buttonHorizontalPaddingMultiplier, static_cast<float>(count - 1)));
    for (int index = 0; popup && index < count; ++index)
    {
        // Three buttons get two separators, each a copy made before the button that follows it.
        if (index > 0)
            Duplicate(*m_separator)->SetActive(true);
        popup->CreateView<DefaultButtonGroupItemView>(
            {popup, index, builders[index], {.Left = padding, .Right = padding}}, m_buttonGroupContainer.Get());
    }
}

void DefaultButtonGroupItemView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& item = ParameterAs<DefaultButtonGroupItemViewParameter>();
    if (!item.Popup)
        return;
    if (item.ContentBuilder)
    {
        auto const content = item.ContentBuilder(*item.Popup, *m_button, item.Index);
        // The builder has run by now, so a click that it wired stays in place even without
        // content; only the padding below is skipped.
        if (!content)
            return;
        content->Node().SetParent(&Node());
    }
    m_layoutGroup->SetPadding(item.Padding);
}

}
