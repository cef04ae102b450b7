#include "app/services/AccountService.h"
#include "screens/start/password/FindPasswordScreenParameter.h"
#include "screens/start/signup/SignUpPresenter.h"
#include "tests/screens/start/AppFixture.h"

namespace Plumvine::Testing
{

using namespace Screens;
using Services::AccountService;

namespace
{

class SignUp : public AppFixture
{
protected:
    SignUp()
    {
        Launch();
        WaitForScene("LoginScreen");
    }

    // All is right and checked, and the required terms are agreed to.
    void FillForm()
    {
        m_form = Make<SignUpPresenter>(App::Get<UIService>(), App::Get<AccountService>(), SignUpViewUIParameter());
        m_form->Email.Set("dawn@example.com");
        m_form->Password.Set("first-page7");
        m_form->PasswordConfirm.Set("first-page7");
        m_form->Nickname.Set("새벽독자");
        Await(m_form->CheckDuplicatedEmail());
        AnswerDialog();
        Await(m_form->CheckDuplicatedNickName());
        AnswerDialog();
        for (size_t term = 0; term < 3; ++term)
        {
            EXPECT_FALSE(m_form->CanSignUp().Value());
            m_form->SetTerm(term, true);
        }
    }

    std::string Message() const { return m_form->Verdict()->ErrorMessage.Value(); }

    Owned<SignUpPresenter> m_form;
};

}

TEST_F(SignUp, ABadFieldIsNotSentThoughAGoodEditFollowedIt)
{
    struct Case
    {
        ReactiveProperty<std::string> SignUpPresenter::* Field;
        std::string Text;
        std::string MessageWhileTyping;
        std::string MessageWhenSending;
    };
    Case const cases[] = {
        {&SignUpPresenter::Email, "dawn", "LOGIN_ERROR_INVALID_EMAIL_FORM", "LOGIN_ERROR_INVALID_EMAIL_FORM"},
        {&SignUpPresenter::Password, "firstpage7", "LOGIN_ERROR_INVALID_PASSWORD_FORM", "LOGIN_ERROR_INVALID_PASSWORD_FORM"},
        {&SignUpPresenter::Password, "page-17", "LOGIN_ERROR_PASSWORD_REQUIRED_LENGTH", "LOGIN_ERROR_PASSWORD_REQUIRED_LENGTH"},
        {&SignUpPresenter::Password, "other-page7", "", "REGISTER_ERROR_PASSWORD_NOT_SAME"},
        {&SignUpPresenter::Nickname, "새", "LOGIN_ERROR_NICKNAME_REQUIRED_LENGTH", "LOGIN_ERROR_NICKNAME_REQUIRED_LENGTH"},
        {&SignUpPresenter::Nickname, "씨발새벽", "", "COMMON_TEXT_USE_FORBIDDEN"},
    };
    for (auto const& each : cases)
    {
        SCOPED_TRACE(each.Text);
        FillForm();
        std::invoke(each.Field, *m_form).Set(each.Text);
        EXPECT_EQ(Message(), each.MessageWhileTyping);
        if (m_form->RequiresNicknameCheck().Value())
            Await(m_form->CheckDuplicatedNickName());

        if (each.MessageWhenSending == "REGISTER_ERROR_PASSWORD_NOT_SAME")
            EXPECT_FALSE(m_form->Verdict()->Error);
        else if (each.Field == &SignUpPresenter::Password)
            m_form->PasswordConfirm.Set(each.Text);
        else
            m_form->Password.Set("first-page7");
        EXPECT_TRUE(m_form->CanSignUp().Value());

        Await(m_form->SignUp());
        EXPECT_EQ(Message(), each.MessageWhenSending);
        ASSERT_FALSE(App::Get<AccountService>()->Account());
    }
}

TEST_F(SignUp, ADuplicateCheckCountsOnlyForItsTextAndNamesOnlyADuplicate)
{
    FillForm();
    m_form->Email.Set("free@example.com");
    auto check = m_form->CheckDuplicatedEmail();
    m_form->Email.Set("haru.reads@example.com");
    Await(std::move(check));
    EXPECT_TRUE(m_form->RequiresEmailCheck().Value());
    m_form->Nickname.Set("은하수마을");
    check = m_form->CheckDuplicatedNickName();
    m_form->Nickname.Set("하루읽기");
    Await(std::move(check));
    EXPECT_TRUE(m_form->RequiresNicknameCheck().Value());
    EXPECT_THAT(Popups(), testing::IsEmpty());

    m_app.FailNext("GET /user/validation/email", ErrorCode::INVALID_PARAM);
    Await(m_form->CheckDuplicatedEmail());
    AnswerDialog();
    EXPECT_EQ(Message(), "");
    EXPECT_TRUE(m_form->RequiresEmailCheck().Value());

    Await(m_form->CheckDuplicatedEmail());
    EXPECT_EQ(Message(), "REGISTER_ERROR_DUPLICATED_EMAIL");
}

TEST_F(SignUp, AnAccountWhoseReplyWasLostIsSignedInTo)
{
    FillForm();
    m_app.LoseNextReply("POST /user");
    m_app.LoseNextReply("POST /auth/local");
    Await(m_form->SignUp());
    AnswerDialog();
    EXPECT_FALSE(App::Get<AccountService>()->Account());

    Await(m_form->SignUp());
    WaitForScene("MainScreen");
    EXPECT_THAT(Popups(), testing::IsEmpty());
}

TEST_F(SignUp, OneThatEndsAfterItsScreenWasLeftSignsNobodyIn)
{
    FillForm();
    auto signUp = m_form->SignUp();
    App::Get<UIService>()->ShowSceneUI<FindPasswordScreen>();
    Await(std::move(signUp));
    EXPECT_FALSE(App::Get<AccountService>()->Account());
    EXPECT_FALSE(App::Get<AccountService>()->HasRefreshToken());
    EXPECT_EQ(LocalApp::SceneName(), "FindPasswordScreen");
}

TEST_F(SignUp, TwoTapsMakeOneAccount)
{
    FillForm();
    Trellis::Run(m_form->SignUp());
    Trellis::Run(m_form->SignUp());
    WaitForScene("MainScreen");
    EXPECT_THAT(Popups(), testing::IsEmpty());
    EXPECT_EQ(App::Get<AccountService>()->Account()->Nickname, "새벽독자");
}

}
