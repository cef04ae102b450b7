#include "app/LoginScene.h"
#include "app/services/AccountService.h"
#include "engine/controls/InputField.h"
#include "engine/http/HttpClient.h"
#include "engine/storage/Files.h"
#include "engine/storage/SecureStore.h"
#include "foundation/settings/ModelService.h"
#include "screens/start/login/LoginScreenPresenter.h"
#include "tests/engine/support/MemoryKeyring.h"
#include "tests/screens/start/AppFixture.h"

namespace Plumvine::Testing
{

using namespace Screens;

namespace
{

class Login : public AppFixture
{
protected:
    Login()
    {
        SecureStore::SetKeyring(std::make_shared<MemoryKeyring>());
        Launch();
        WaitForScene("LoginScreen");
        m_presenter = NewPresenter();
        Platform::Get().WebAddressOpened.Connect(m_presenter.Get(), [this](std::string_view address) { m_pages.emplace_back(address); });
    }

    static Owned<LoginScreenPresenter> NewPresenter()
    {
        return Make<LoginScreenPresenter>(App::Get<UIService>(), App::Get<Services::AccountService>(), App::Get<ModelService>());
    }

    Owned<LoginScreenPresenter> m_presenter;
    std::vector<std::string> m_pages;
};

}

TEST_F(Login, ThePasswordStaysInTheKeyringAloneAndFillsTheNextForm)
{
    m_presenter->SetEmail("haru.reads@example.com");
    m_presenter->SetPassword("plum-vine1");
    m_presenter->LoginEmail();
    WaitForScene("MainScreen");
    EXPECT_EQ(App::Get<ModelService>()->UserInput().GetPassword(), "");
    for (auto const& file : Files::List(Paths::Data()))
        EXPECT_THAT(Files::ReadText(Paths::Data() / file), testing::Not(testing::HasSubstr("plum-vine1"))) << file;

    ShowLoginScene(*App::Get<UIService>(), {.ClearStack = true});
    Settle();
    auto const fields = App::Get<UIService>()->CurrentScene()->Node().FindAllDown<InputField>();
    EXPECT_EQ(fields.at(0)->GetText(), "haru.reads@example.com");
    EXPECT_EQ(fields.at(1)->GetText(), "plum-vine1");
}

TEST_F(Login, ANewFormKnowsNothingThatWasTypedIntoAnEarlierOne)
{
    m_presenter->SetPassword("plum-vine1");
    EXPECT_TRUE(m_presenter->State()->CanLogin);

    auto const next = NewPresenter();
    next->SetEmail("haru.reads@example.com");
    EXPECT_FALSE(next->State()->CanLogin);
}

TEST_F(Login, AProviderPageThatNeverOpensHoldsNobodyUp)
{
    m_presenter->LoginGoogle();
    StepFrames(3);
    Platform::Get().BrowserFailed(m_pages.at(0));
    StepFrames(3);
    m_presenter->LoginKakao();
    StepFrames(3);
    EXPECT_EQ(m_pages.size(), 2u);

    m_presenter->SetEmail("haru.reads@example.com");
    m_presenter->SetPassword("plum-vine1");
    m_presenter->LoginEmail();
    WaitForScene("MainScreen");
    EXPECT_TRUE(App::Get<Services::AccountService>()->HasRefreshToken());
}

TEST_F(Login, OneProviderPageAtATimeUntilTheUserComesBackFromIt)
{
    m_presenter->LoginGoogle();
    m_presenter->LoginGoogle();
    StepFrames(3);
    EXPECT_EQ(m_pages.size(), 1u);

    Platform::Get().SetFocus(false);
    Platform::Get().SetFocus(true);
    m_presenter->LoginNaver();
    StepFrames(3);
    m_presenter->LoginKakao();
    StepFrames(3);
    ASSERT_EQ(m_pages.size(), 2u);

    Platform::Get().SetFocus(false);
    Platform::Get().SetFocus(true);
    Trellis::Run(HttpClient::SendAsync({.Address = m_pages.back()}));
    WaitForScene("SignUpScreen");
    EXPECT_EQ(LoginScreenPresenter::LastLoginMethod(), SocialType::Email);
}

}
