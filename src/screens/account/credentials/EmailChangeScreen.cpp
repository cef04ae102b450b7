/*
 * Replaces the account's registered address with a new one. The address field reports its state
 * through a callback, which stores it and shows the matching warning. Confirming reads that stored
 * state and goes to the server only if the address was checked as free. After a success the stored
 * login is moved to the new address before the opener's callback runs, since that callback may
 * leave the screen.
 */
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/RichText.h"
#include "screens/account/credentials/EmailChangeScreenParameter.h"
#include "screens/account/credentials/FormWarnings.h"
#include "screens/account/credentials/NewEmailField.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/SimpleTextBoxWidget.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/start/login/StoredLogin.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/SpinnerPopup.h"
#include "ui/controls/AlertMessageContainer.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

using namespace Services;

class EmailChangeScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void SetEmailState(EmailValidationState);
    Task<> ChangeAsync();

    Ref<SceneObject> m_contentContainer;
    Ref<SimpleTextBoxWidget> m_messageBox;
    Ref<AlertMessageContainer> m_alertMessage;
    Ref<NewEmailField> m_emailField;
    Ref<CommonButtonWidget> m_confirmButton;
    Ref<AccountService> m_accountService;
    // Kept from the field's last report. Blank at the start makes a confirm without any input end
    // in the notice.
    EmailValidationState m_emailState = EmailValidationState::Blank;

    TRELLIS_DESCRIBE(EmailChangeScreen, m_contentContainer, m_messageBox, m_alertMessage, m_emailField, m_confirmButton);
};

TRELLIS_COMPONENT(EmailChangeScreen);

void EmailChangeScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(m_contentContainer.Get());
    m_accountService = App::Get<AccountService>();
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_SET_EMAIL"});
    m_messageBox->OnSetup(SimpleTextBoxWidgetParameter{.FontSize = 52, .TextLine = 2});
    // The text box takes rich text, so the address is escaped; otherwise characters in it could be
    // read as markup.
    m_messageBox->UpdateUI(GetString("USER_TEXT_REGISTERED_EMAIL", EscapeRichText(m_accountService->Account()->Email)));
    m_emailField->OnSetup(NewEmailFieldParameter{GetString("USER_TEXT_NEW_EMAIL"), {this, [this](auto state) { SetEmailState(state); }}});
    m_confirmButton->OnSetup(
        CommonButtonWidgetParameter{.MainText = GetString("COMMON_TEXT_CONFIRM"), .OnClick = {this, [this] { Run(ChangeAsync()); }}});
}

void EmailChangeScreen::SetEmailState(EmailValidationState state)
{
    m_emailState = state;
    m_alertMessage->UpdateMessage(WarningOf(state));
}

Task<> EmailChangeScreen::ChangeAsync()
{
    // Valid is not enough here: it means a well-formed address that has no answer from the server
    // yet.
    if (m_emailState != EmailValidationState::Checked)
    {
        Service().ShowPopupUI<NoticePopup>({.MessageText = GetString("REGISTER_ERROR_CHECK_EMAIL")});
        co_return;
    }

    // Copied before the request, because the account may hold the new address afterwards and the
    // stored login is looked up by the former one.
    auto const formerEmail = m_accountService->Account()->Email;
    auto const changed = co_await SpinnerPopup::Run(
        Service(), [this](auto const&) { return m_accountService->ChangeEmail(m_emailField->Address()); }, DestroyToken());
    if (!changed.IsOk())
        co_return; // The global dialog has told why.
    // Uses the address from the server's answer, not the text in the field.
    StoredLogin::ChangeEmail(formerEmail, changed.Value());
    // The callback may navigate, as the verification view's does by going back one scene, so it
    // waits until nothing covers this screen.
    co_await ScreenUtility::UntilUncovered(&Service(), DestroyToken());
    if (auto const* const parameter = Parameter().TryAs<EmailChangeScreenParameter>())
        parameter->OnConfirmed();
}

}
