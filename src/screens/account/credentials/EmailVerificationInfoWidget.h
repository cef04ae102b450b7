/*
 * Declares a passive widget: it looks up no account and shows the text it is given.
 */
#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class SimpleTextBoxWidget;

struct EmailVerificationInfoWidgetParameter
{
};

// Tells which address is to be verified, and why.
class EmailVerificationInfoWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    // Needs OnSetup first, which configures the box it writes to.
    void UpdateUI(std::string_view text);

private:
    Ref<SimpleTextBoxWidget> m_addressBox;
    Ref<SimpleTextBoxWidget> m_messageBox;

    TRELLIS_DESCRIBE(EmailVerificationInfoWidget, m_addressBox, m_messageBox);
};

}
