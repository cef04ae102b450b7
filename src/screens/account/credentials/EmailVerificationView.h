#pragma once

#include "engine/format/DateTime.h"
#include "engine/tasks/Task.h"
#include "screens/account/credentials/EmailVerificationViewParameter.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{
class AlertMessageContainer;
}

namespace Plumvine::Services
{
class AccountService;
}

namespace Plumvine::Screens
{

class BasicInputFieldWidget;
class CommonButtonWidget;
class EmailVerificationInfoWidget;
class ListTopViewWidget;

// Has the verification mail sent to a user who can type the account's address. It fills the room below a top bar, and is hidden until
// its owner has passed it the answer of AccountService::GetUserMailVerify.
class EmailVerificationView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void UpdateUI(int usedCount, DateTimeOffset recentlySendAt, int maxCount, int64_t validSeconds);

private:
    std::string RegisteredEmail() const;
    bool HasTypedRegisteredEmail() const;
    bool OnAddressChanged();
    void ShowSendButton(bool isEnabled);
    void ShowWaitingButton(double seconds);
    void StartCountdown(double duration);
    Task<> CountDownAsync(double duration, CancellationToken);
    Task<> SendAsync();

    Ref<SceneObject> m_content;
    Ref<EmailVerificationInfoWidget> m_infoWidget;
    Ref<Text> m_noticeText;
    Ref<Text> m_remainCountText;
    Ref<ListTopViewWidget> m_header;
    Ref<SceneObject> m_inputContainer;
    Ref<AlertMessageContainer> m_alertMessage;
    Ref<BasicInputFieldWidget> m_addressField;
    Ref<CommonButtonWidget> m_sendButton;
    Ref<Services::AccountService> m_accountService;
    int m_availableSendCount = 0;
    CancellationTokenSource m_countdown;

    TRELLIS_DESCRIBE(EmailVerificationView, m_content, m_infoWidget, m_noticeText, m_remainCountText, m_header, m_inputContainer,
        m_alertMessage, m_addressField, m_sendButton);
};

}
