/*
 * Launches the whole app with a remembered account and reports server errors to its error popup.
 * The tests cover the text chosen for an error, the single dialog for a burst, and the codes that
 * lead out of the current scene. Clicks count how often the reporter's callback ran.
 */
#include "app/GlobalErrorPopup.h"

#include "app/services/AccountService.h"
#include "engine/tasks/TaskSource.h"
#include "foundation/settings/AppSettings.h"
#include "tests/screens/start/AppFixture.h"

namespace Plumvine::Testing
{

using Services::AccountService;
using testing::EndsWith;

namespace
{

class GlobalError : public AppFixture
{
protected:
    GlobalError()
    {
        // Must precede the launch, which otherwise would not arrive at the main scene awaited
        // below.
        m_app.RememberSignIn("haru.reads@example.com");
        Launch();
        WaitForScene("MainScreen");
        Settle();
    }

    void Report(int code, std::string const& message = {})
    {
        App::Get<GlobalErrorPopup>()->OnPopupServerError(code, message, {m_caller.Get(), [this] { ++m_clicks; }});
    }

    Owned<Object> m_caller = Make<Object>();
    int m_clicks = 0;
};

}

TEST_F(GlobalError, TheTextFollowsFromTheCodeAndTheMessage)
{
    auto const text = [](char const* key) { return UIService::GetString(key); };
    // Some codes have a fixed text and ignore the message. Code -2 adds it in brackets unless it
    // is blank, and 10008 puts it on a new line. For 19999 a readable message is shown as it is,
    // but a bare number or a key in capitals gives way to the text for unknown errors.
    std::tuple<int, std::string, std::string> const cases[] = {
        {401, "ignored", text("WEB_ERROR_REFRESH_TOKEN_EXPIRED")},
        {10007, "ignored", text("LOGIN_ERROR_INVALID_INFORMATION")},
        {-9, "ignored", text("WEB_ERROR_REQEUST_TIMEDOUT")},
        {10009, "ignored", text("SERVER_ERROR_NOT_SIGNED_UP")},
        {-2, "refused", text("WEB_ERROR_REQUEST_ERROR") + "(refused)"},
        {-2, " ", text("WEB_ERROR_REQUEST_ERROR")},
        {10008, "spam", text("SERVER_ERROR_LOGIN_BANNED_USER") + "\nspam"},
        {19999, "오늘은 쉬어요", "오늘은 쉬어요"},
        {19999, "", text("WEB_ERROR_REQEUST_UNKNOWN")},
        {19999, "19999", text("WEB_ERROR_REQEUST_UNKNOWN")},
        {19999, "SOME_NEW_ERROR", text("WEB_ERROR_REQEUST_UNKNOWN")},
        {418, "I'm a teapot", text("WEB_ERROR_REQEUST_UNKNOWN")},
    };
    for (auto const& [code, message, expected] : cases)
        EXPECT_EQ(GlobalErrorPopup::GetMessageText(static_cast<ErrorCode>(code), message), expected) << code;
}

TEST_F(GlobalError, OneDialogStandsForABurstOfErrors)
{
    Report(19999, "first");
    // Dropped because the first dialog is still open, so the callback runs once for both.
    Report(19999, "second");
    EXPECT_EQ(Popups().size(), 1u);
    EXPECT_THAT(AnswerDialog(), testing::HasSubstr("first"));
    EXPECT_EQ(m_clicks, 1);

    // With the dialog answered, the next error opens a new one.
    Report(19999, "third");
    EXPECT_THAT(AnswerDialog(), testing::HasSubstr("third"));
}

TEST_F(GlobalError, ThreeCodesHaveExitsOfTheirOwn)
{
    std::string opened;
    Platform::Get().WebAddressOpened.Connect(m_caller.Get(), [&](std::string_view address) { opened = address; });
    Report(80000);
    EXPECT_THAT(AnswerDialog(), EndsWith("Open the store|"));
    EXPECT_EQ(opened, AppSettings::WebPages().Store);
    EXPECT_TRUE(App::Get<AccountService>()->Account());

    // This Ref does not keep the scene alive, so it turns false once the login scene has replaced
    // it.
    auto const home = App::Get<UIService>()->CurrentScene();
    Report(401);
    AnswerDialog();
    EXPECT_EQ(LocalApp::SceneName(), "LoginScreen");
    EXPECT_FALSE(home);
    EXPECT_FALSE(App::Get<AccountService>()->Account());
    EXPECT_FALSE(Platform::Get().IsQuitting());

    // Comes last, since answering it makes the app quit.
    Report(10008);
    EXPECT_THAT(AnswerDialog(), EndsWith("Close the app|"));
    EXPECT_TRUE(Platform::Get().IsQuitting());
    // None of the three exits runs the reporter's callback.
    EXPECT_EQ(m_clicks, 0);
}

}
