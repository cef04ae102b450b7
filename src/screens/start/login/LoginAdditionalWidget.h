#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

// The links to the sign-up and to the password reset.
class LoginAdditionalWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<Button> m_signUpButton;
    Ref<Button> m_findPasswordButton;

    TRELLIS_DESCRIBE(LoginAdditionalWidget, m_signUpButton, m_findPasswordButton)
};

}
