/*
 * Declares a form of three inputs, one warning line and one button, driven by a presenter that it
 * owns. The widgets are forward-declared, so users of the view need not include them.
 */
#pragma once

#include "engine/tasks/Task.h"
#include "foundation/enums/UIEnums.h"
#include "screens/account/credentials/EmailSettingViewParameter.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{
class AlertMessageContainer;
}

namespace Plumvine::Screens
{

class BasicInputFieldWidget;
class CommonButtonWidget;
class EmailSettingScreenPresenter;
class NewEmailField;
struct EmailSettingState;

// Gives an account that has only a social sign-in an address and a password. It fills the room below a top bar.
class EmailSettingView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void SetUpPasswordField(BasicInputFieldWidget&, std::string placeholder, UIColorType slashColor);
    // The one place that sets the warning and the button, so the two cannot disagree about the
    // state.
    void Render(EmailSettingState const&);
    Task<> OnClickConfirm();

    Ref<SceneObject> m_contentContainer;
    Ref<AlertMessageContainer> m_alertMessage;
    Ref<NewEmailField> m_emailField;
    Ref<BasicInputFieldWidget> m_passwordField;
    Ref<BasicInputFieldWidget> m_passwordCheckField;
    Ref<CommonButtonWidget> m_confirmButton;
    // Created in OnSetup; the input and confirm handlers need it from then on.
    Owned<EmailSettingScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(
        EmailSettingView, m_contentContainer, m_alertMessage, m_emailField, m_passwordField, m_passwordCheckField, m_confirmButton);
};

}
