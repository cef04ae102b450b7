/*
 * Shows the account menu, wiring its rows at set-up and drawing the account's state at each
 * showing. A showing first draws what the presenter already holds, then starts the fetches and
 * draws again once the account has come. The email and identity rows are decided anew in each
 * draw, while the other rows keep what set-up gave them. Set-up has to come first, because it
 * creates the presenter that the drawing reads.
 */
#include "app/LoginScene.h"
#include "app/services/AccountService.h"
#include "app/services/CoinService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "models/account/ServerSettingModel.h"
#include "screens/account/UserScreenParameter.h"
#include "screens/account/UserScreenPresenter.h"
#include "screens/account/credentials/EmailChangeScreenParameter.h"
#include "screens/account/credentials/EmailSettingScreenParameter.h"
#include "screens/account/credentials/EmailVerificationViewParameter.h"
#include "screens/account/credentials/PasswordChangeScreenParameter.h"
#include "screens/account/credentials/VerifyIdentityScreenParameter.h"
#include "screens/account/information/ApplicationInfoScreenParameter.h"
#include "screens/account/menu/MenuButtonItem_Identity.h"
#include "screens/account/menu/UserCodeItem.h"
#include "screens/account/notifications/NotificationSettingScreenParameter.h"
#include "screens/account/social/SocialSettingScreenParameter.h"
#include "screens/account/storage/StorageSpaceScreenParameter.h"
#include "screens/account/withdrawal/SecessionScreenParameter.h"
#include "screens/common/Coloured.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/common/content/OwnCoinButtonView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/wallet/shared/OwnSharedTicketScreenParameter.h"
#include "ui/SpinnerPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

using namespace Services;

class UserScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    // Makes the click handler for a row whose scene needs no parameters. The email change row has
    // its own method instead, because it passes a callback along.
    template<class Scene>
    Callback<> Opening()
    {
        return {this, [this] { Service().ShowSceneUI<Scene>(); }};
    }

    void OnShow() override;
    Task<> FetchAccountAsync();
    void RenderAccount();
    void SetUpMenu();
    std::string GradeText() const;
    void ShowEmailRows();
    void ShowIdentityRow();
    void OpenEmailChange();
    void OfferVerification();
    Task<> LogoutAsync();

    // No method here assigns these references. They are listed in the description below, and a new
    // row needs its entry there as well as a member.
    Ref<UserCodeItem> m_userCodeItem;
    Ref<MenuItem> m_userGrade;
    Ref<OwnCoinButtonView> m_ownCoinButton;
    Ref<MenuButtonItem> m_ownSharedTicketButton;
    Ref<MenuButtonItem> m_emailChangeButton;
    Ref<Text> m_emailText;
    Ref<MenuButtonItem> m_passwordChangeButton;
    Ref<MenuButtonItem> m_emailVerifyButton;
    Ref<MenuButtonItem> m_emailSettingButton;
    Ref<MenuButtonItem> m_snsSettingButton;
    Ref<MenuButtonItem> m_notificationSettingButton;
    Ref<MenuButtonItem> m_secessionButton;
    Ref<MenuButtonItem> m_storagespaceButton;
    Ref<MenuButtonItem> m_applicationInfoButton;
    Ref<CommonButtonWidget> m_logoutButton;
    Ref<MenuButtonItem_Identity> m_identityButton;
    Owned<UserScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(UserScreen, m_userCodeItem, m_userGrade, m_ownCoinButton, m_ownSharedTicketButton, m_emailChangeButton, m_emailText,
        m_passwordChangeButton, m_emailVerifyButton, m_emailSettingButton, m_snsSettingButton, m_notificationSettingButton,
        m_secessionButton, m_storagespaceButton, m_applicationInfoButton, m_logoutButton, m_identityButton);
};

TRELLIS_COMPONENT(UserScreen);

void UserScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    // Created before the rows, since the user code below is already read from it.
    m_presenter = MakePresenter<UserScreenPresenter>(App::Get<AccountService>(), App::Get<CoinService>());
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_MENU_TITLE"});
    // The code is read once, here, so a later fetch does not change what this row shows.
    m_userCodeItem->OnSetup(UserCodeItemParameter{{"USER_TEXT_CODE", "USER_TEXT_CODE_GUIDE"}, m_presenter->UserCode(),
        {this, [this] { Service().ShowToast(GetString("USER_TEXT_CODE_COPIED")); }}});
    m_ownCoinButton->OnSetup(OwnCoinButtonViewParameter{.ButtonType = OwnCoinButtonType::Charge, .IsOwnCoinButtonInteractable = true});
    SetUpMenu();
    // A click cannot wait for a task, so Run starts the sign-out and the handler returns.
    m_logoutButton->OnSetup(CommonButtonWidgetParameter{.Style = CommonButtonStyle::ENABLE_DARK,
        .MainText = GetString("USER_TEXT_LOGOUT"),
        .OnClick = {this, [this] { Run(LogoutAsync()); }}});
}

// Fixes each row's caption and destination. Whether an email row is visible is left to
// ShowEmailRows, which runs with every draw.
void UserScreen::SetUpMenu()
{
    using Entry = MenuButtonItemParameter;
    m_ownSharedTicketButton->OnSetup(Entry{{"USER_TEXT_TICKET"}, Opening<OwnSharedTicketScreen>()});
    m_emailChangeButton->OnSetup(Entry{{"USER_TEXT_SET_EMAIL"}, {this, [this] { OpenEmailChange(); }}});
    m_passwordChangeButton->OnSetup(Entry{{"USER_TEXT_SET_PASSWORD"}, Opening<PasswordChangeScreen>()});
    m_emailVerifyButton->OnSetup(
        Entry{{"USER_TEXT_EMAIL_VERIFICATION", "USER_TEXT_EMAIL_VERIFICATION_NEED"}, Opening<EmailVerificationScreen>()});
    m_emailSettingButton->OnSetup(Entry{{"USER_TEXT_SET_ACCOUNT"}, Opening<EmailSettingScreen>()});
    m_snsSettingButton->OnSetup(Entry{{"USER_TEXT_SET_SNS"}, Opening<SocialSettingScreen>()});
    m_notificationSettingButton->OnSetup(Entry{{"USER_TEXT_NOTIFICATION"}, Opening<NotificationSettingScreen>()});
    m_secessionButton->OnSetup(Entry{{"USER_TEXT_SECESSION"}, Opening<SecessionScreen>()});
    m_storagespaceButton->OnSetup(Entry{{"USER_TITLE_STORAGE"}, Opening<StorageSpaceScreen>()});
    m_applicationInfoButton->OnSetup(Entry{{"USER_TITLE_APPINFO"}, Opening<ApplicationInfoScreen>()});

    // This row hangs on a server setting and not on the account, so it is settled here and not in
    // RenderAccount. Any method but these two hides it.
    auto const method = App::Get<ServerSettingModel>()->TicketUseMethod;
    m_ownSharedTicketButton->Node().SetActive(method == TicketUseMethod::Individual || method == TicketUseMethod::General);
}

std::string UserScreen::GradeText() const
{
    auto const account = m_presenter->Account();
    auto const grade = GetString(GetLocalKey(account.Grade));
    // A blank publisher leaves the grade alone; otherwise a grade "A" and a publisher "B" read "A
    // / B", with the second half coloured. The name is escaped so that markup in it shows as plain
    // characters, and escaped before colouring so that the colour markup itself still works.
    return IsEmptyOrWhiteSpace(account.Publisher) ? grade : grade + " " + Coloured("/ " + EscapeRichText(account.Publisher), "soft");
}

// Draws before fetching, so the rows are filled from held data while the requests run. The two
// fetches do not wait for each other, and only the account's leads to another draw here.
void UserScreen::OnShow()
{
    RenderAccount();
    Run(m_presenter->FetchOwnCoinCount());
    Run(FetchAccountAsync());
}

Task<> UserScreen::FetchAccountAsync()
{
    // Taken before the fetch, so that it belongs to this showing and not to a later one.
    auto const token = WhileShown()->DestroyToken();
    co_await m_presenter->FetchAccount();
    // The fetch is not given the token and may finish after the screen was hidden. This stops the
    // coroutine before it draws for a showing that is over.
    token.ThrowIfCancelled();
    RenderAccount();
}

// Runs twice in a showing whose fetch succeeds, so whatever it calls has to replace the former
// state and not add to it.
void UserScreen::RenderAccount()
{
    m_userGrade->OnSetup(MenuItemParameter{"USER_TEXT_GRADE", GradeText()});
    ShowEmailRows();
    ShowIdentityRow();
}

// Without an address only the row for setting one is shown. With one, the change, password and
// social rows take its place, and the verification row joins them until the address is verified.
// An address of nothing but spaces counts as none.
void UserScreen::ShowEmailRows()
{
    auto const email = m_presenter->Email();
    auto const hasEmail = !IsEmptyOrWhiteSpace(email);
    m_emailText->SetText(email);
    for (auto const& row : {m_emailChangeButton, m_passwordChangeButton, m_snsSettingButton})
        row->Node().SetActive(hasEmail);
    m_emailSettingButton->Node().SetActive(!hasEmail);
    m_emailVerifyButton->Node().SetActive(hasEmail && !m_presenter->VerifyEmail());
}

void UserScreen::ShowIdentityRow()
{
    auto const isVerified = m_presenter->VerifyIdentify();
    // Set up again in each draw, because a fetch can change both the verified flag and the expiry
    // time.
    m_identityButton->OnSetup(MenuButtonItem_Identity::IdentityParameter{{{"USER_TEXT_VERIFY"}, Opening<VerifyIdentityScreen>()},
        isVerified, "USER_TEXT_VERIFY_TRY", "USER_TEXT_VERIFY_COMPLETE", "USER_TEXT_VERIFY_PERIOD",
        m_presenter->Account().VerifyIdentityExpiredAt});
    // Set both ways, so a row that was locked while verified can be pressed again once the flag is
    // gone.
    m_identityButton->SetInteractable(!isVerified);
}

void UserScreen::OpenEmailChange()
{
    // The callback leaves closing the email screen to OfferVerification, whose two answers each go
    // back one screen.
    Service().ShowSceneUI<EmailChangeScreen>({.OnConfirmed = {this, [this] { OfferVerification(); }}});
}

// The question stands over the screen that changed the address, and either answer leaves that.
void UserScreen::OfferVerification()
{
    auto const verify = [this]
    {
        // Going back first takes the email screen off, so the verification screen opens over this
        // menu and leaving it does not lead back to the old form.
        Service().BackSceneUI();
        Service().ShowSceneUI<EmailVerificationScreen>();
    };
    Service().ShowPopupUI<NoticePopup>({.MessageText = GetString("USER_TEXT_EMAIL_VERIFICATION_REQUIRE"),
        .Cancelable = true,
        .OnClickConfirm = {this, verify},
        .OnClickCancel = {this, [this] { Service().BackSceneUI(); }}});
}

// Uses the token of the whole screen and not that of one showing, so the sign-out is tied to the
// screen's life.
Task<> UserScreen::LogoutAsync()
{
    // The login scene follows only when the run reports success; otherwise the menu stays.
    // Clearing the stack keeps the user from going back to screens of the account that was signed
    // out.
    if (co_await SpinnerPopup::Run(Service(), [this](auto token) { return m_presenter->LogoutAsync(token); }, DestroyToken()))
        ShowLoginScene(Service(), {.ClearStack = true});
}

}
