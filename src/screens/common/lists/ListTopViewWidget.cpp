/*
 * Sets up the header of a section from its parameter, handing the icon, the more button and the
 * right text to widgets of their own, and lets single parts be changed later. The header starts
 * hidden and UpdateUI_Title alone brings it up, so the other updates can come before it.
 */
#include "screens/common/lists/ListTopViewWidget.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "screens/common/lists/ListTitleWidget.h"
#include "ui/controls/icons/Icon32Widget.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ListTopViewWidget);

void ListTopViewWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<ListTopViewWidgetParameter>();
    Node().SetActive(false);
    m_iconWidget->OnSetup(settings.IconParam);
    m_moreButtonWidget->OnSetup(settings.MoreButton);
    m_rightTextWidget->Node().SetActive(settings.RightText.Enable);
    m_rightTextWidget->OnSetup(settings.RightText.Param);
    // Enable is read here alone: UpdateUI_TextButton changes the words of a disabled button
    // without showing it.
    m_textButton->Node().SetActive(settings.TextButton.Enable);
    m_textButton->SetOnClick(this, settings.TextButton.OnClick);
    UpdateUI_TextButton(settings.TextButton.Text);
}

void ListTopViewWidget::UpdateUI_Title(std::string_view title, std::string_view subtitle)
{
    // A blank title hides the whole header, whatever the subtitle holds.
    Node().SetActive(!IsEmptyOrWhiteSpace(title));
    m_titleWidget->UpdateUI(title, subtitle);
}

void ListTopViewWidget::UpdateUI_Icon(Icon32Type type, std::optional<UIColorType> color)
{
    m_iconWidget->UpdateUI_Icon(type);
    m_iconWidget->UpdateUI_Color(color);
}

void ListTopViewWidget::UpdateUI_RightText(std::string_view text)
{
    m_rightTextWidget->UpdateUI(text);
}

void ListTopViewWidget::UpdateUI_TextButton(std::string_view text)
{
    m_textButtonText->SetText(text);
}

}
