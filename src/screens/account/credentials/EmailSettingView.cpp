/*
 * Runs the form that registers an address and a password. Input handlers pass what is in the
 * fields to the presenter, whose state comes back through Render as one warning line and the look
 * of the button. Confirming sends the current texts behind a spinner. On success the fields are
 * emptied and the opener is told; on failure they keep their contents for another try.
 */
#include "screens/account/credentials/EmailSettingView.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/settings/AppSettings.h"
#include "screens/account/credentials/EmailSettingScreenPresenter.h"
#include "screens/account/credentials/FormWarnings.h"
#include "screens/account/credentials/NewEmailField.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/common/inputs/BasicInputFieldWidget.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/SpinnerPopup.h"
#include "ui/controls/AlertMessageContainer.h"
#include "ui/dialogs/DialogPopupUtility.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(EmailSettingView);

void EmailSettingView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(m_contentContainer.Get());
    // Made before the fields, whose handlers call it.
    m_presenter = MakePresenter<EmailSettingScreenPresenter>(App::Get<Services::AccountService>());

    m_emailField->OnSetup(
        NewEmailFieldParameter{GetString("REGISTER_TEXT_EMAIL"), {this, [this](auto state) { m_presenter->SetEmailState(state); }}});
    auto const rule = GetString("REGISTER_TEXT_PASSWORD_FORM", AppSettings::PasswordMaxLength());
    SetUpPasswordField(*m_passwordField, GetString("REGISTER_TEXT_PASSWORD") + "\n<size=30>" + rule + "</size>", UIColorType::COLOR_25C6D4);
    SetUpPasswordField(*m_passwordCheckField, GetString("REGISTER_TEXT_PASSWORD_CONFIRM"), UIColorType::COLOR_82828E);
    // Has no text yet: Render supplies it together with the style.
    m_confirmButton->OnSetup(CommonButtonWidgetParameter{.OnClick = {this, [this] { Run(OnClickConfirm()); }}});
    // Subscribed last, when the fields and the button that Render depends on are set up.
    m_presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });
}

void EmailSettingView::SetUpPasswordField(BasicInputFieldWidget& field, std::string placeholder, UIColorType slashColor)
{
    // The handler is given the text before it is cut to length. What counts is what stays in the fields.
    auto const judge = [this](auto const&)
    {
        // Reads both fields whichever one changed, as the match depends on the two together.
        m_presenter->SetPasswords(m_passwordField->CurrentInputText(), m_passwordCheckField->CurrentInputText());
        // True whatever the verdict, which reaches the user through Render instead.
        return true;
    };
    field.OnSetup(BasicInputFieldWidgetParameter{.InputFieldType = InputContentType::Password,
        .SlashColor = slashColor,
        .ShowBottomLine = true,
        .PlaceholderText = std::move(placeholder),
        .CountText = {.IsShown = true, .Max = AppSettings::PasswordMaxLength()},
        .OnValueChanged = judge});
}

void EmailSettingView::Render(EmailSettingState const& state)
{
    // One line serves three states. The repeat's warning goes before the password's, and that
    // before the address's; an empty text passes the turn to the next.
    auto warning = WarningOf(state.PasswordCheckState);
    if (warning.empty())
        warning = WarningOf(state.PasswordState);
    if (warning.empty())
        warning = WarningOf(state.EmailState);
    // An empty text is passed on too, so an earlier warning disappears once the input is right.
    m_alertMessage->UpdateMessage(warning);
    m_confirmButton->UpdateUI(
        state.CanConfirm() ? CommonButtonStyle::ENABLE_A : CommonButtonStyle::DISABLE_A, GetString("COMMON_TEXT_CONFIRM"));
}

Task<> EmailSettingView::OnClickConfirm()
{
    // The texts are read when the request starts, not when the lambda is made.
    auto const send = [this](auto token)
    { return m_presenter->RegisterLoginEmailAsync(m_emailField->Address(), m_passwordField->CurrentInputText(), token); };
    auto const result = co_await SpinnerPopup::Run(Service(), send, DestroyToken());
    // The button is enabled for a well-formed address without a check, so this case can be reached
    // by a normal press.
    if (result == RegisterLoginEmailResult::EmailDuplicationCheckRequired)
        co_await DialogPopupUtility::ShowNoticePopup(Service(), LocalKey("REGISTER_ERROR_CHECK_EMAIL"), DestroyToken());
    if (result != RegisterLoginEmailResult::Ok)
        co_return;

    m_emailField->ClearField();
    m_passwordField->ClearField();
    m_passwordCheckField->ClearField();
    // Comes last, because the callback may leave the screen that holds this view.
    if (auto const* const parameter = Parameter().TryAs<EmailSettingViewParameter>())
        parameter->OnConfirmed();
}

}
