/*
 * Sends the user to the server's identity page in the browser and finds out afterwards whether the
 * verification went through. The button and the focus listener both load the user through
 * SendGetUser, one to build the page's address, the other to read the new status. Once the
 * identity is verified, a popup says so, and either of its answers leaves the screen.
 */
#include "api/account/AccountPackets.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/http/Url.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "foundation/net/WebService.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticePopup.h"

namespace Plumvine::Screens
{

// The verification itself happens on a page of the server. Whenever the user comes back from the browser, the screen asks how it went.
class VerifyIdentityScreen final : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { Leave(); }

private:
    Task<bool> SendGetUser();
    Task<> OpenPageAsync();
    Task<> CheckCompletionAsync();

    Ref<Button> m_exitButton;
    Ref<Button> m_verifyButton;
    Ref<Services::AccountService> m_accountService;
    // While this is set, a change of focus starts no further check.
    Ref<NoticePopup> m_completedPopup;
    // Set during SendGetUser for both of its callers, so regaining focus in the middle of a
    // request does not start another.
    bool m_isFetching = false;
    // Covers the whole of OpenPageAsync, so a second tap does not open the page twice.
    bool m_isOpeningPage = false;

    TRELLIS_DESCRIBE(VerifyIdentityScreen, m_exitButton, m_verifyButton);
};

TRELLIS_COMPONENT(VerifyIdentityScreen);

void VerifyIdentityScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_accountService = App::Get<Services::AccountService>();
    m_exitButton->OnClick(this, [this] { OnClose(); });
    m_verifyButton->OnClick(this, [this] { Run(OpenPageAsync()); });
    // Not while shown: the same event may show an outdated screen again, which would drop the listener before its turn.
    Platform::Get().FocusChanged.Connect(this,
        [this](bool hasFocus)
        {
            if (hasFocus && Service().CurrentScene().Get() == this && !m_isFetching && !m_completedPopup)
                Run(CheckCompletionAsync());
        });
}

Task<bool> VerifyIdentityScreen::SendGetUser()
{
    auto const fetching = Hold(m_isFetching);
    auto const user = co_await ShowBusy(m_accountService->GetUser(DestroyToken()));
    // Callers dereference the account after a true result, so a successful reply alone is not
    // enough.
    co_return user.IsOk() && m_accountService->Account();
}

Task<> VerifyIdentityScreen::OpenPageAsync()
{
    if (m_isOpeningPage)
        co_return;
    auto const opening = Hold(m_isOpeningPage);
    // The user is loaded first because the address ends with the user's id. Escaping keeps a
    // character such as a slash from splitting the path.
    if (co_await SendGetUser())
        Platform::Get().OpenWebAddress(App::Get<Corvelle::Network::WebService>()->GetHost() + "/auth/identity/page/"
            + Url::Escape(m_accountService->Account()->UserId));
}

Task<> VerifyIdentityScreen::CheckCompletionAsync()
{
    // A user who returns without finishing sees no message; the next return to the app asks again.
    if (!co_await SendGetUser() || !m_accountService->IsVerifyIdentify())
        co_return;
    // One callback serves both answers, so the screen is left whichever way the popup is
    // dismissed.
    Callback<> const leave(this, [this] { OnClose(); });
    m_completedPopup = Service().ShowPopup<NoticePopup>({.TitleText = GetString("COMMON_TEXT_ADULT_VERIFY"),
        .MessageText = GetString("USER_TEXT_VERIFY_COMPLETE"),
        .OnClickConfirm = leave,
        .OnClickCancel = leave});
}

}
