/*
 * Loads the mail status from the server and passes it to EmailVerificationView, which does the
 * sending itself. Whether a failed load closes the screen depends on what was shown before.
 */
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/account/credentials/EmailVerificationView.h"
#include "screens/common/navigation/TopBarScene.h"

namespace Plumvine::Screens
{

class EmailVerificationScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    // Loads again at each showing, so the counts and the send time do not go stale.
    void OnShow() override { Run(FetchAsync()); }
    Task<> FetchAsync();

    Ref<EmailVerificationView> m_view;
    // Stays true after the first success; a later failure then leaves the old content standing.
    bool m_hasContent = false;

    TRELLIS_DESCRIBE(EmailVerificationScreen, m_view);
};

TRELLIS_COMPONENT(EmailVerificationScreen);

void EmailVerificationScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_EMAIL_VERIFICATION"});
    m_view->OnSetup(EmailVerificationViewParameter());
}

// Without a first answer there is nothing to show.
Task<> EmailVerificationScreen::FetchAsync()
{
    auto const info = co_await ShowBusy(App::Get<Services::AccountService>()->GetUserMailVerify());
    if (info.IsOk())
    {
        auto const& mails = info.Value();
        m_view->UpdateUI(mails.CurrentDailySendCount, mails.CurrentSendAt, mails.MaxDailySendCount, mails.MailValidSeconds);
        m_hasContent = true;
    }
    else if (info.Error() == ErrorCode::ALREADY_VERIFIED_EMAIL)
    {
        // Nothing is left to do here, so this counts as finished even on a first load.
        Leave();
    }
    else if (!m_hasContent)
    {
        LeaveUnloaded();
    }
}

}
