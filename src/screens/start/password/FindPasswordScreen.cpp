/*
 * Asks for an address, checks its form at each change and looks up its account at the server.
 * CheckEmailType decides from the text alone whether an error shows and the button works.
 * FindAccountAsync then opens the mail screen with the account it got, or tells that the address
 * is unknown.
 */
#include "api/account/AccountCalls.h"
#include "core/ValidatorJs.h"
#include "engine/base/Guards.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Utf16.h"
#include "screens/common/inputs/ErrorMessage.h"
#include "screens/start/password/FindPasswordMailScreenParameter.h"
#include "screens/start/password/FindPasswordScreen_Base.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"
#include "ui/controls/inputs/InputFieldAids.h"

namespace Plumvine::Screens
{

// Looks up the account of an address.
class FindPasswordScreen final : public FindPasswordScreen_Base
{
private:
    void OnSetupScreen(UIParameter const&) override;
    void CheckEmailType(std::string_view email);
    Task<> FindAccountAsync();

    Ref<SceneObject> m_contentContainer;
    Ref<InputField> m_emailInputField;
    Ref<ErrorMessage> m_formError;
    Ref<Button> m_confirmButton;
    Ref<ErrorMessage> m_notFoundError;

    TRELLIS_DESCRIBE(FindPasswordScreen, m_contentContainer, m_emailInputField, m_formError, m_confirmButton, m_notFoundError);
};

TRELLIS_COMPONENT(FindPasswordScreen);

void FindPasswordScreen::OnSetupScreen(UIParameter const&)
{
    SoftKeyboardOffset::ApplyHandler(m_contentContainer.Get());
    m_emailInputField->ValueChanged.Connect(this, [this](auto const& text) { CheckEmailType(text); });
    ClickAtEnter(*m_emailInputField, m_confirmButton);
    m_confirmButton->OnClick(this, [this] { Run(ShowBusy(FindAccountAsync())); });
    // Sets the first state by hand, before the user has changed anything: no error and a button
    // that is off.
    CheckEmailType({});
}

void FindPasswordScreen::CheckEmailType(std::string_view email)
{
    auto const isValid = ValidatorJs::IsEmail(email);
    // Blank text cannot be sent but is not called wrong: "ann@" shows the error, an empty field
    // does not.
    auto const isWrong = !isValid && !IsEmptyOrWhiteSpace(email);
    m_formError->Show(isWrong ? GetString("LOGIN_ERROR_INVALID_EMAIL_FORM") : "");
    ShowState(m_emailInputField->Node(), ControlState::Error, isWrong);
    // The message was about the text before this edit.
    m_notFoundError->Hide();
    m_confirmButton->SetInteractable(isValid);
}

Task<> FindPasswordScreen::FindAccountAsync()
{
    if (m_isAtServer)
        co_return;
    auto const busy = Hold(m_isAtServer);
    // Kept for comparison after the call, during which the user can go on typing.
    auto const email = m_emailInputField->GetText();
    auto const account = co_await Network::WebServiceHelper::CallPasswordInfoAPI(email);
    if (IsDestroyed())
        co_return;
    // A found account opens its screen even if the field was edited meanwhile, while the message
    // below needs the same text to be there still.
    if (account.IsOk())
        Service().ShowSceneUI<FindPasswordMailScreen>({.Packet = account.Value()});
    else if (account.Error().Code == ErrorCode::NOT_SIGNED_UP && m_emailInputField->GetText() == email)
        m_notFoundError->Show(GetString("LOGIN_ERROR_NOT_FOUND_EMAIL"));
}

}
