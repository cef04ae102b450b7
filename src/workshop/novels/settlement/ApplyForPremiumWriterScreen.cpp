/*
 * Offers the professional writer application and shows the one step the account needs next:
 * entering an address, verifying it, or the button that opens the form. UpdateUI chooses from the
 * account's data and, for an unverified address, leaves the choice to CheckVerificationAsync,
 * which asks the service. Both email views get UpdateUI as their callback, so the choice is made
 * again after a change there, as it is whenever the screen is shown.
 */
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/AppSettings.h"
#include "screens/account/credentials/EmailSettingView.h"
#include "screens/account/credentials/EmailVerificationView.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/common/navigation/TopBarScene.h"

namespace Plumvine::Workshop
{

using namespace Screens;

// A ticked line.
class CheckBoxWithTextWidget final : public CorvelleBehaviour
{
public:
    static constexpr auto layout = "UI/Widget/CheckBoxWithTextWidget";

    void OnSetup(std::string_view text) { m_text->SetText(text); }

private:
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(CheckBoxWithTextWidget, m_text);
};

// Invites an author to apply as a professional writer. The form is offered once the account has a verified address to answer to.
class ApplyForPremiumWriterScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

    // Only the bar's button leads back from here.
    void OnClose() override {}

private:
    void OnShow() override { UpdateUI(); }
    void UpdateUI();
    Task<> CheckVerificationAsync();
    void ShowOnly(SceneObject const* nextStep);

    Ref<Text> m_titleTextWidget;
    Ref<SceneObject> m_benefitDescribeTextRoot;
    Ref<SceneObject> m_buttonObject;
    Ref<CommonButtonWidget> m_buttonWidget;
    Ref<EmailSettingView> m_emailSettingView;
    Ref<EmailVerificationView> m_emailVerificationView;
    // Fetched from App in OnSetup and not part of the layout, so it is missing from the described
    // fields below.
    Ref<Services::AccountService> m_accountService;

    TRELLIS_DESCRIBE(ApplyForPremiumWriterScreen, m_titleTextWidget, m_benefitDescribeTextRoot, m_buttonObject, m_buttonWidget,
        m_emailSettingView, m_emailVerificationView);
};

TRELLIS_COMPONENT(CheckBoxWithTextWidget);
TRELLIS_COMPONENT(ApplyForPremiumWriterScreen);

void ApplyForPremiumWriterScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_accountService = App::Get<Services::AccountService>();
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "WORKSHOP_TEXT_OFFER_PRO_WRITER"});
    // Each key becomes a ticked line of its own under the benefit root.
    for (auto const* const key :
        {"WORKSHOP_TEXT_PRO_WRITER_BENEFIT_01", "WORKSHOP_TEXT_PRO_WRITER_BENEFIT_02", "WORKSHOP_TEXT_PRO_WRITER_BENEFIT_03"})
        Instantiate<CheckBoxWithTextWidget>(CheckBoxWithTextWidget::layout, m_benefitDescribeTextRoot.Get())->OnSetup(GetString(key));
    m_buttonWidget->OnSetup(CommonButtonWidgetParameter{
        .Style = CommonButtonStyle::ENABLE_B,
        .MainText = GetString("WORKSHOP_TEXT_OFFER_PRO_WRITER"),
        .OnClick = {this, [] { Platform::Get().OpenWebAddress(AppSettings::WebPages().ProWriterApplication); }},
    });
    Callback<> const update{this, [this] { UpdateUI(); }};
    m_emailSettingView->OnSetup(EmailSettingViewParameter{update});
    m_emailVerificationView->OnSetup(EmailVerificationViewParameter{update});
    // No step equals nullptr, so all three stay hidden until OnShow picks one.
    ShowOnly(nullptr);
}

void ApplyForPremiumWriterScreen::UpdateUI()
{
    auto const account = m_accountService->Account();
    m_titleTextWidget->SetText(GetString("WORKSHOP_TEXT_OFFER_PRO_WRITER_MSG", account->Nickname));
    // The address is tested before the verified flag, so the flag counts only when there is an
    // address.
    if (IsEmptyOrWhiteSpace(account->Email))
        return ShowOnly(&m_emailSettingView->Node());
    if (account->IsEmailVerified)
        return ShowOnly(m_buttonObject.Get());
    // Only the address step is hidden while the request runs. A verification view that is already
    // up stays, and the failure branch of CheckVerificationAsync relies on its being active.
    m_emailSettingView->Node().SetActive(false);
    Run(CheckVerificationAsync());
}

Task<> ApplyForPremiumWriterScreen::CheckVerificationAsync()
{
    auto const result = co_await ShowBusy(m_accountService->GetUserMailVerify());
    if (result.IsOk())
    {
        auto const& mails = result.Value();
        ShowOnly(&m_emailVerificationView->Node());
        m_emailVerificationView->UpdateUI(
            mails.CurrentDailySendCount, mails.CurrentSendAt, mails.MaxDailySendCount, mails.MailValidSeconds);
    }
    else if (result.Error() == ErrorCode::ALREADY_VERIFIED_EMAIL)
    {
        // The service knows the address as verified although the account held here did not say so;
        // this error therefore leads on to the form like a success.
        ShowOnly(m_buttonObject.Get());
    }
    else if (!m_emailVerificationView->Node().IsActive())
    {
        // A verification view left from an earlier answer is still usable, so a failed refresh
        // then keeps the screen open.
        LeaveUnloaded(); // There is no step to show.
    }
}

void ApplyForPremiumWriterScreen::ShowOnly(SceneObject const* nextStep)
{
    // Steps are compared by address, so nextStep must be one of these three objects, or null to
    // hide them all.
    for (auto* const step : {&m_emailSettingView->Node(), &m_emailVerificationView->Node(), m_buttonObject.Get()})
        step->SetActive(step == nextStep);
}

}
