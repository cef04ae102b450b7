/*
 * Declares the two views that make up a dialog's button row, their parameters and the factories
 * for callers. CreateBuilder takes text buttons, two-line buttons or ready content builders and
 * returns a DialogViewBuilder; the group view later passes each content builder to an item view
 * along with the popup, an index and the padding. To mix both kinds of button in one row, make
 * their content builders singly and pass them in one list.
 */
#pragma once

#include "engine/Controls.h"
#include "ui/dialogs/DefaultButtonViews.h"
#include "ui/dialogs/DialogPopupParameter.h"

namespace Trellis
{
class LayoutGroup;
}

namespace Corvelle::UI
{

// Makes what one button of the row shows, or nothing, and wires its click.
using ButtonContentBuilder = std::function<Ref<UIBase>(DialogPopup&, Button&, int index)>;

struct DefaultButtonGroupViewParameter
{
    // The item views are created through it; when it is empty, the group makes no buttons.
    Ref<DialogPopup> Popup;
    std::vector<ButtonContentBuilder> ButtonContentBuilders;
};

struct DefaultButtonGroupItemViewParameter
{
    Ref<DialogPopup> Popup;
    int Index = 0;
    // May be empty; then only the padding is applied.
    ButtonContentBuilder ContentBuilder;
    Insets Padding;
};

UI_VIEW(DefaultButtonGroupView, DefaultButtonGroupViewParameter, "Popup/Dialog/DefaultButtonGroup");
UI_VIEW(DefaultButtonGroupItemView, DefaultButtonGroupItemViewParameter, "Popup/Dialog/DefaultButtonGroupItem");

// The row of buttons at the foot of a dialog.
class DefaultButtonGroupView final : public UIBase
{
public:
    // Look goes to the view that shows the button. OnClick receives the dialog, since closing it
    // is left to the caller.
    struct TextButton
    {
        static TextButton Create(DialogText, DialogColor, Callback<DialogPopup&> onClick);

        DefaultTextButtonViewParameter Look;
        Callback<DialogPopup&> OnClick;
    };

    struct TwoLinesTextButton
    {
        static TwoLinesTextButton Create(DialogText mainText, DialogColor mainTextColor, std::string subIconName, DialogColor subIconColor,
            DialogText subText, DialogColor subTextColor, Callback<DialogPopup&> onClick);

        Default2LinesTextButtonViewParameter Look;
        Callback<DialogPopup&> OnClick;
    };

    static DialogViewBuilder CreateBuilder(std::vector<ButtonContentBuilder>);
    static DialogViewBuilder CreateBuilder(std::vector<TextButton> const&);
    static DialogViewBuilder CreateBuilder(std::vector<TwoLinesTextButton> const&);

    static ButtonContentBuilder CreateTextButtonContentBuilder(TextButton);
    static ButtonContentBuilder CreateTwoLinesTextButtonContentBuilder(TwoLinesTextButton);

    void OnSetup(UIParameter const&) override;

private:
    Ref<SceneObject> m_buttonGroupContainer;
    // The pattern for the separators: its copies are activated, while it stays as the layout has
    // it.
    Ref<SceneObject> m_separator;
    // For each side of a lone button; further buttons reduce it by the multiplier below.
    float m_buttonHorizontalPadding = 64;
    float m_buttonHorizontalPaddingMultiplier = 0.5f; // For each further button.

    TRELLIS_DESCRIBE(
        DefaultButtonGroupView, m_buttonGroupContainer, m_separator, m_buttonHorizontalPadding, m_buttonHorizontalPaddingMultiplier)
};

// Holds one button of the row. The view from the content builder becomes a child of this node, and
// the layout group sets the space around it.
class DefaultButtonGroupItemView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<LayoutGroup> m_layoutGroup;
    Ref<Button> m_button;

    TRELLIS_DESCRIBE(DefaultButtonGroupItemView, m_layoutGroup, m_button)
};

}
