#pragma once

#include "engine/tasks/Task.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class LoginScreenPresenter;
class WarningMessageWidget;

struct LoginEmailWidgetParameter
{
    Ref<LoginScreenPresenter> Presenter;
};

// The form for e-mail and password.
class LoginEmailWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Fills in the address and the password of the last sign-in.
    Task<> PrefillAsync();

private:
    void OnShow() override;

    void SetLoginBtnState(bool canLogin);
    void SetMessage(std::string const& key);
    void SetEmail(std::string_view);
    void SetPassword(std::string_view);

    Ref<InputField> m_emailInputField;
    Ref<InputField> m_passwordInputField;
    Ref<WarningMessageWidget> m_warningMessage;
    Ref<Button> m_loginButton;
    Ref<LoginScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(LoginEmailWidget, m_emailInputField, m_passwordInputField, m_warningMessage, m_loginButton)
};

}
