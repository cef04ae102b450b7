/*
 * Runs an address field with a duplicate check behind its button. Each edit goes through Judge,
 * which compares the text with the account's present address without asking the server. A press of
 * the button sends the text to the server, and both verdicts reach the owner through
 * OnStateChanged.
 */
#include "screens/account/credentials/NewEmailField.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/account/UserUtility.h"
#include "screens/common/inputs/BasicInputFieldWidget.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "ui/dialogs/DialogPopupUtility.h"

namespace Plumvine::Screens
{

using namespace Services;

TRELLIS_COMPONENT(NewEmailField);

void NewEmailField::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_inputField->OnSetup(BasicInputFieldWidgetParameter{.SlashColor = UIColorType::COLOR_FE3967,
        .ShowBottomLine = true,
        .PlaceholderText = ParameterAs<NewEmailFieldParameter>().PlaceholderText,
        .TextButton = {.IsShown = true,
            .Text = GetString("REGISTER_TEXT_CHECK_DUPLICATED"),
            .OnClick = {this, [this](auto const& email) { Run(OnClickEmailDuplicationCheck(email)); }}},
        .OnValueChanged = [this](auto const&) { return Judge(); }});
    m_inputField->UpdateUI_TextButton(false);
}

std::string const& NewEmailField::Address() const
{
    return m_inputField->CurrentInputText();
}

void NewEmailField::ClearField()
{
    m_inputField->ClearField();
    m_inputField->UpdateUI_TextButton(false);
}

bool NewEmailField::Judge()
{
    auto const account = App::Get<AccountService>()->Account();
    // Without a loaded account, an empty string stands in for the present address.
    auto const state = UserUtility::GetEmailValidationState(Address(), account ? account->Email : "");
    ParameterAs<NewEmailFieldParameter>().OnStateChanged(state);
    return state == EmailValidationState::Valid;
}

Task<> NewEmailField::OnClickEmailDuplicationCheck(std::string email)
{
    // A second press during a running check is dropped; Hold keeps the flag set until this
    // coroutine ends.
    if (m_isChecking)
        co_return;
    auto const checking = Hold(m_isChecking);
    if (co_await Service().CurrentScene()->ShowBusy(CheckEmailDuplicationAsync(email, DestroyToken())))
        co_await DialogPopupUtility::ShowNoticePopup(Service(), LocalKey("REGISTER_TEXT_AVALIABLE_EMAIL"), DestroyToken());
}

Task<bool> NewEmailField::CheckEmailDuplicationAsync(std::string email, CancellationToken token)
{
    auto const state = co_await UserUtility::GetEmailValidationStateAsync(App::Get<AccountService>()->CheckEmailDuplication(email));
    // The server call takes no token, so a field destroyed during the wait is caught here, before
    // its members are touched.
    token.ThrowIfCancelled();
    // Judge has already reported on the newer text, and letting this answer through would
    // overwrite that verdict with one about another address.
    if (Address() != email)
        co_return false;
    ParameterAs<NewEmailFieldParameter>().OnStateChanged(state);
    // Checked turns the button off, while an answer such as Duplicated leaves it on for another
    // try.
    m_inputField->UpdateUI_TextButton(state != EmailValidationState::Checked);
    co_return state == EmailValidationState::Checked;
}

}
