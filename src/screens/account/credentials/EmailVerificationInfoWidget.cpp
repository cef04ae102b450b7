/*
 * Shows two text boxes: a fixed message, set once during setup, and a line with the address,
 * replaced by each UpdateUI.
 */
#include "screens/account/credentials/EmailVerificationInfoWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/common/SimpleTextBoxWidget.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(EmailVerificationInfoWidget);

void EmailVerificationInfoWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_addressBox->OnSetup(SimpleTextBoxWidgetParameter{.FontSize = 48, .TextLine = 2});
    m_messageBox->OnSetup(SimpleTextBoxWidgetParameter{.FontSize = 38, .TextLine = 2});
    m_messageBox->UpdateUI(GetString("USER_TEXT_SEND_EMAIL_MSG"));
}

void EmailVerificationInfoWidget::UpdateUI(std::string_view text)
{
    // Passed on unchanged, so the caller must have escaped any address in it.
    m_addressBox->UpdateUI(text);
}

}
