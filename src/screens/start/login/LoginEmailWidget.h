#pragma once

#include "engine/tasks/Task.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class LoginScreenPresenter;
class WarningMessageWidget;
struct LoginState;

struct LoginEmailWidgetParameter
{
    Ref<LoginScreenPresenter> Presenter;
};

// The form for e-mail and password. It fills itself when the last sign-in was by e-mail.
class LoginEmailWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;

    void Render(LoginState const&);
    Task<> PrefillAsync();

    Ref<InputField> m_emailInputField;
    Ref<InputField> m_passwordInputField;
    Ref<WarningMessageWidget> m_warningMessage;
    Ref<Button> m_loginButton;
    Ref<LoginScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(LoginEmailWidget, m_emailInputField, m_passwordInputField, m_warningMessage, m_loginButton)
};

}
