#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/account/credentials/EmailVerificationView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SpinnerPopup.h"

namespace Plumvine::Screens
{

class EmailVerificationScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override { Run(FetchAsync()); }
    Task<> FetchAsync();

    Ref<EmailVerificationView> m_view;

    TRELLIS_DESCRIBE(EmailVerificationScreen, m_view);
};

TRELLIS_COMPONENT(EmailVerificationScreen);

void EmailVerificationScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_EMAIL_VERIFICATION"});
    m_view->OnSetup(EmailVerificationViewParameter());
}

Task<> EmailVerificationScreen::FetchAsync()
{
    auto const info = co_await SpinnerPopup::Run(
        Service(), [](auto const&) { return App::Get<Services::AccountService>()->GetUserMailVerify(); }, DestroyToken());
    if (info.IsOk())
    {
        auto const& mails = info.Value();
        m_view->UpdateUI(mails.CurrentDailySendCount, mails.CurrentSendAt, mails.MaxDailySendCount, mails.MailValidSeconds);
    }
    else if (info.Error() == ErrorCode::ALREADY_VERIFIED_EMAIL)
    {
        Leave();
    }
}

}
