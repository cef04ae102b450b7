/*
 * Fills the screen from an account packet and keeps the send button in step with the day's mail
 * count and the time of the last mail. After a mail was sent the local packet is updated; after a
 * failure it is read again from the server. Either change restarts the timer task, which alone
 * switches the button on or off. The packet is the shared state, so a method that changes its
 * count or send time has to call SetCountText and ResetCheckSendMailTime afterwards.
 */
#include "api/WebServiceHelper.h"
#include "api/account/AccountCalls.h"
#include "engine/base/Guards.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "foundation/settings/AppSettings.h"
#include "screens/common/ComponentUtility.h"
#include "screens/start/password/FindPasswordMailScreenParameter.h"
#include "screens/start/password/FindPasswordScreen_Base.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

// Shows the account that was found and sends its reset mail, within the day's limit and with a wait between two mails.
class FindPasswordMailScreen final : public FindPasswordScreen_Base
{
private:
    void OnSetupScreen(UIParameter const&) override;
    void OnSetupInfo();
    // With 5 allowed and 3 sent this gives 2. Callers treat whatever is below 1 as none left.
    int MailsLeft() const { return m_packet.MaxDailySendCount - m_packet.CurrentDailySendCount; }
    void SetCountText();
    void ResetCheckSendMailTime();
    Task<> CheckSendMailTime(CancellationToken);
    Task<> SendAsync();
    Task<> ReadAgainAsync();

    Ref<Text> m_nicknameText;
    Ref<Text> m_emailText;
    Ref<Text> m_linkedTitleText;
    std::vector<Ref<SceneObject>> m_linkedObjects; // In the order of SocialType.
    Ref<Text> m_noticeText;
    Ref<Text> m_dailyLimitText;
    Ref<Text> m_remainCountText;
    Ref<Button> m_sendButton;
    AccountInfoPacket m_packet;
    // Restarted with each new timer task, so that an older one does not go on beside it.
    CancellationTokenSource m_timer;

    TRELLIS_DESCRIBE(FindPasswordMailScreen, m_nicknameText, m_emailText, m_linkedTitleText, m_linkedObjects, m_noticeText,
        m_dailyLimitText, m_remainCountText, m_sendButton);
};

TRELLIS_COMPONENT(FindPasswordMailScreen);

void FindPasswordMailScreen::OnSetupScreen(UIParameter const& parameter)
{
    // The screen keeps a packet of its own, because each mail sent changes the count and the time
    // in it.
    m_packet = parameter.As<FindPasswordMailParam>().Packet;
    OnSetupInfo();
    m_noticeText->SetText(GetString("LOGIN_TEXT_FIND_PASSWORD_GUIDE", AppSettings::ResetPasswordMinTime()));
    m_dailyLimitText->SetText(GetString("LOGIN_TEXT_SEND_EMAIL_GUIDE", m_packet.MaxDailySendCount));
    m_sendButton->OnClick(this, [this] { Run(ShowBusy(SendAsync())); });
    SetCountText();
    ResetCheckSendMailTime();
}

void FindPasswordMailScreen::OnSetupInfo()
{
    m_nicknameText->SetText(m_packet.Nickname);
    m_emailText->SetText(m_packet.Email);
    auto const& linked = m_packet.ConnectedSocialTypes;
    // An account without linked types is shown as an email account, so its email mark is lit and
    // the title is the one for email users.
    auto const isLinked
        = [&](SocialType type) { return linked.empty() ? type == SocialType::Email : std::ranges::count(linked, type) > 0; };
    for (size_t index = 0; index < m_linkedObjects.size(); ++index)
        m_linkedObjects[index]->SetActive(isLinked(static_cast<SocialType>(index)));
    m_linkedTitleText->SetText(GetString(isLinked(SocialType::Email) ? "LOGIN_TEXT_EMAIL_USER" : "LOGIN_TEXT_INTERLOCKED_SNS"));
}

void FindPasswordMailScreen::SetCountText()
{
    auto const left = MailsLeft();
    m_remainCountText->SetText(GetString(left > 0 ? "LOGIN_TEXT_SEND_EMAIL_LIMIT_GUIDE" : "LOGIN_ERROR_SEND_EMAIL_UNABLE", left));
    m_remainCountText->SetColour(ComponentUtility::GetColor_CommentName(left < 1));
}

void FindPasswordMailScreen::ResetCheckSendMailTime()
{
    Run(CheckSendMailTime(m_timer.Restart(DestroyToken())));
}

// Looks again and again whether the wait since the last mail is over, and ends when it is. With a
// minimum of 3 minutes, a mail sent 2 minutes ago keeps the button off for one more minute.
Task<> FindPasswordMailScreen::CheckSendMailTime(CancellationToken token)
{
    auto day = DateTimeOffset::Now().Date();
    while (true)
    {
        auto const now = DateTimeOffset::Now();
        // The exchange stores today's date and gives back the one seen before, so a change of date
        // during the wait clears the count once and not in each round.
        if (std::exchange(day, now.Date()) != now.Date())
        {
            m_packet.CurrentDailySendCount = 0;
            SetCountText();
        }
        auto const isWaiting = now - m_packet.CurrentSendAt < TimeSpan::FromMinutes(AppSettings::ResetPasswordMinTime());
        // The end of the wait is not enough: with no mails left the button stays off.
        m_sendButton->SetInteractable(MailsLeft() > 0 && !isWaiting);
        if (!isWaiting)
            co_return;
        co_await Delay(1, token);
    }
}

Task<> FindPasswordMailScreen::SendAsync()
{
    if (m_isAtServer)
        co_return;
    if (MailsLeft() < 1)
    {
        Service().ShowPopupUI<NoticePopup>({.MessageText = GetString("LOGIN_ERROR_SEND_EMAIL_UNABLE")});
        co_return;
    }

    auto const busy = Hold(m_isAtServer);
    auto const sent = co_await Network::WebServiceHelper::CallResetPasswordAPI(m_packet.Email, m_packet.Nickname);
    if (!sent.IsOk())
        co_return co_await ReadAgainAsync();
    // The screen may have gone during the call, and its texts and timer must not be touched then.
    if (IsDestroyed())
        co_return;
    // The new state is worked out here without asking the server: 3 mails left become 2, and the
    // wait starts now.
    m_packet.CurrentSendAt = DateTimeOffset::UtcNow();
    ++m_packet.CurrentDailySendCount;
    SetCountText();
    ResetCheckSendMailTime();
    Service().ShowPopupUI<NoticePopup>({.MessageText = GetString("LOGIN_TEXT_SEND_EMAIL_COMPLETE", AppSettings::ResetPasswordMinTime())});
}

// When only the reply was lost, the mail is on its way and counts.
Task<> FindPasswordMailScreen::ReadAgainAsync()
{
    auto const email = m_packet.Email;
    auto const account = co_await Network::WebServiceHelper::Quietly([&] { return Network::WebServiceHelper::CallPasswordInfoAPI(email); });
    // When this read fails too, the packet and its count stay as they were.
    if (!account.IsOk() || IsDestroyed())
        co_return;
    // The server's count and send time replace the local ones, so a mail that it did record starts
    // the wait here as well.
    m_packet = account.Value();
    SetCountText();
    ResetCheckSendMailTime();
}

}
