/*
 * The header of a section and its settings. The parameter holds what is known at setup, such as
 * the click actions and which parts are enabled; the title is not among it and comes through
 * UpdateUI_Title, before which nothing shows.
 */
#pragma once

#include "screens/common/SimpleTextBoxWidget.h"
#include "screens/common/lists/ListMoreButtonWidget.h"
#include "ui/UIBase.h"
#include "ui/controls/icons/IconWidgetParameter.h"

namespace Corvelle::UI
{
class Icon32Widget;
}

namespace Plumvine::Screens
{

class ListTitleWidget;

struct ListTopViewWidgetParameter
{
    struct RightTextProps
    {
        // False by default, so a parameter that does not mention this part hides it.
        bool Enable = false;
        SimpleTextBoxWidgetParameter Param;
    };

    struct TextButtonProps
    {
        bool Enable = false;
        std::string Text;
        Callback<> OnClick;
    };

    IconWidgetParameter<Icon32Type> IconParam;
    MoreButtonProps MoreButton;
    RightTextProps RightText;
    TextButtonProps TextButton;
};

UI_VIEW(ListTopViewWidget, ListTopViewWidgetParameter, "UI/Widget/ListTopViewWidget");

// The header of a section. It is hidden while it has no title.
class ListTopViewWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Both may hold markup.
    void UpdateUI_Title(std::string_view title, std::string_view subtitle = {});
    // The colour is passed on even when it is left out, so a call that only changes the icon hands
    // the widget an empty colour too.
    void UpdateUI_Icon(Icon32Type, std::optional<UIColorType> = {});
    void UpdateUI_RightText(std::string_view);
    void UpdateUI_TextButton(std::string_view);
    // Concerns the more button alone; a header without a title stays hidden whatever the count.
    void FetchView(int novelCount) { m_moreButtonWidget->FetchView(novelCount); }

private:
    Ref<Icon32Widget> m_iconWidget;
    Ref<ListTitleWidget> m_titleWidget;
    Ref<ListMoreButtonWidget> m_moreButtonWidget;
    Ref<SimpleTextBoxWidget> m_rightTextWidget;
    Ref<Button> m_textButton;
    Ref<Text> m_textButtonText;

    TRELLIS_DESCRIBE(ListTopViewWidget, m_iconWidget, m_titleWidget, m_moreButtonWidget, m_rightTextWidget, m_textButton, m_textButtonText)
};

}
