/*
 * Sends verification mails, limited by a daily count and a wait between two mails. UpdateUI takes
 * the server's figures, shows the content and starts the countdown. While it runs, the input is
 * hidden and the button tells the minutes left. Otherwise the user must type the registered
 * address to enable the button. A successful send lowers the local count and starts a new wait
 * without asking the server again.
 */
#include "screens/account/credentials/EmailVerificationView.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"
#include "foundation/settings/AppSettings.h"
#include "screens/account/UserUtility.h"
#include "screens/account/credentials/EmailChangeScreenParameter.h"
#include "screens/account/credentials/EmailVerificationInfoWidget.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/common/inputs/BasicInputFieldWidget.h"
#include "screens/common/lists/ListTopViewWidget.h"
#include "ui/SpinnerPopup.h"
#include "ui/controls/AlertMessageContainer.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(EmailVerificationView);

void EmailVerificationView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    // Hidden until UpdateUI brings the first figures.
    m_content->SetActive(false);
    m_accountService = App::Get<Services::AccountService>();
    m_infoWidget->OnSetup(EmailVerificationInfoWidgetParameter());

    // The change screen stays open after its work, so the callback given here goes back from it.
    auto const changeEmail
        = [this] { Service().ShowSceneUI<EmailChangeScreen>({.OnConfirmed = {this, [this] { Service().BackSceneUI(); }}}); };
    m_header->OnSetup(ListTopViewWidgetParameter{
        .TextButton = {.Enable = true, .Text = GetString("USER_TEXT_EMAIL_CHANGE"), .OnClick = {this, changeEmail}}});
    m_header->UpdateUI_Title(GetString("USER_TEXT_SEND_EMAIL_VERIFY"));
    m_addressField->OnSetup(BasicInputFieldWidgetParameter{.SlashColor = UIColorType::COLOR_FE3967,
        .PlaceholderText = GetString("REGISTER_TEXT_CURRENT_EMAIL"),
        .OnValueChanged = [this](auto const&) { return OnAddressChanged(); }});
    m_sendButton->OnSetup(CommonButtonWidgetParameter{.OnClick = {this, [this] { Run(SendAsync()); }}});
}

void EmailVerificationView::UpdateUI(int usedCount, DateTimeOffset recentlySendAt, int maxCount, int64_t validSeconds)
{
    m_content->SetActive(true);
    // With 5 mails a day and 2 used, 3 are left. StartCountdown reads this, so it is set first.
    m_availableSendCount = maxCount - usedCount;
    m_noticeText->SetText(GetString("LOGIN_TEXT_SEND_EMAIL_GUIDE", maxCount));
    m_infoWidget->UpdateUI(GetString("USER_TEXT_REGISTERED_EMAIL", EscapeRichText(RegisteredEmail())));

    auto const passed = (DateTimeOffset::UtcNow() - recentlySendAt).TotalSeconds();
    // With 600 seconds valid and 200 passed, 400 remain. If the clocks make it -10 passed, that
    // counts as 0 and 600 remain, not 610.
    auto const remaining = static_cast<double>(validSeconds) - std::max(passed, 0.0); // The server's clock may be ahead.
    if (remaining > 0)
        ShowWaitingButton(remaining);
    else
        ShowSendButton(m_availableSendCount > 0 && HasTypedRegisteredEmail());
    StartCountdown(remaining);
}

std::string EmailVerificationView::RegisteredEmail() const
{
    auto const account = m_accountService->Account();
    return account ? account->Email : "";
}

bool EmailVerificationView::HasTypedRegisteredEmail() const
{
    auto const& typed = m_addressField->CurrentInputText();
    // The format test also keeps an empty input from matching the empty address of a signed-out
    // user.
    return UserUtility::IsValidEmail(typed) && typed == RegisteredEmail();
}

bool EmailVerificationView::OnAddressChanged()
{
    auto const isRegistered = HasTypedRegisteredEmail();
    ShowSendButton(isRegistered);
    m_alertMessage->UpdateMessage(isRegistered ? "" : GetString("LOGIN_ERROR_INVALID_EMAIL_FORM"));
    return isRegistered;
}

void EmailVerificationView::ShowSendButton(bool isEnabled)
{
    m_sendButton->UpdateUI(isEnabled ? CommonButtonStyle::ENABLE_A : CommonButtonStyle::DISABLE_A, GetString("LOGIN_TEXT_SEND_EMAIL"));
}

void EmailVerificationView::ShowWaitingButton(double seconds)
{
    // Rounds up to a started minute: 125.7 seconds becomes 125, which is 2 full minutes, so 3 is
    // shown. The last step of a countdown can be slightly negative; it truncates to 0 and still
    // shows 1.
    auto const minutes = TimeSpan::FromSeconds(std::trunc(seconds)).Minutes() + 1;
    m_sendButton->UpdateUI(CommonButtonStyle::DISABLE_A, GetString("LOGIN_TEXT_SEND_EMAIL_COMPLETE", minutes));
}

void EmailVerificationView::StartCountdown(double duration)
{
    // Each start takes a new token, so that an earlier countdown does not go on writing to the
    // same button. It also ends with the view.
    auto const token = m_countdown.Restart(DestroyToken());
    auto const hasMailsLeft = m_availableSendCount > 0;
    m_remainCountText->SetText(
        hasMailsLeft ? GetString("LOGIN_TEXT_SEND_EMAIL_LIMIT_GUIDE", m_availableSendCount) : GetString("LOGIN_ERROR_SEND_EMAIL_UNABLE"));
    // Typing makes sense only when a mail is left and no wait is running.
    m_inputContainer->SetActive(hasMailsLeft && duration <= 0);
    if (hasMailsLeft)
        Run(CountDownAsync(duration, token));
    else
        Service().ShowToast(GetString("LOGIN_ERROR_SEND_EMAIL_UNABLE"));
}

// The form does not come back at the end: only the server can tell whether the mail was used meanwhile.
Task<> EmailVerificationView::CountDownAsync(double duration, CancellationToken token)
{
    while (duration > 0)
    {
        co_await Frame::Next(token);
        // Subtracts the real frame time, so the wait does not depend on the frame rate.
        duration -= Time::Delta();
        ShowWaitingButton(duration);
    }
}

Task<> EmailVerificationView::SendAsync()
{
    auto const sent
        = co_await SpinnerPopup::Run(Service(), [this](auto token) { return m_accountService->SendUserMailVerify(token); }, DestroyToken());
    // A failure costs no mail and leaves the typed address in place.
    if (!sent.IsOk())
        co_return;
    m_addressField->ClearField();
    ShowSendButton(false);
    // Lowered before StartCountdown, which decides by it: going from 1 to 0 hides the input and
    // shows the toast instead of counting down.
    --m_availableSendCount;
    // The full wait comes from the app's settings here, since no new figures were fetched after
    // the send.
    StartCountdown(static_cast<double>(AppSettings::VerifyEmailSeconds()));
}

}
