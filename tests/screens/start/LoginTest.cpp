#include "app/LoginScene.h"
#include "app/services/AccountService.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/http/HttpClient.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SecureStore.h"
#include "foundation/settings/ModelService.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "screens/start/login/Login3rdPartyItemWidget.h"
#include "screens/start/login/LoginScreenPresenter.h"
#include "screens/start/password/FindPasswordScreenParameter.h"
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

    // The user signs in on the provider's page, which redirects to a port of the app.
    bool ReachesTheApp(std::string const& page) { return Await(HttpClient::SendAsync({.Address = page})).IsSuccess(); }

    Owned<LoginScreenPresenter> m_presenter;
    std::vector<std::string> m_pages;
};

}

TEST_F(Login, ThePasswordStaysInTheKeyringAloneAndFillsTheNextForm)
{
    m_presenter->SetEmail("haru.reads@example.com");
    m_presenter->SetPassword("wrong-one1");
    m_presenter->LoginEmail();
    AnswerDialog();
    EXPECT_FALSE(Preferences::HasKey(Const::PlayerPrefsKey::Account::EMAIL));

    m_presenter->SetPassword("plum-vine1");
    m_presenter->LoginEmail();
    WaitForScene("MainScreen");
    EXPECT_EQ(App::Get<ModelService>()->UserInput().GetPassword(), "");
    for (auto const& file : Files::List(Paths::Data()))
        EXPECT_THAT(Files::ReadText(Paths::Data() / file), testing::Not(testing::HasSubstr("plum-vine1"))) << file;

    // The keyring may answer when the user has begun to type.
    for (auto const& [address, typed, password] : {std::tuple("haru.reads@example.com", "", "plum-vine1"),
             {"haru.reads@example.com", "another", "another"}, {"yunseul@example.com", "", ""}})
    {
        ShowLoginScene(*App::Get<UIService>(), {.AllowSameScene = true, .ClearStack = true});
        auto const fields = App::Get<UIService>()->CurrentScene()->Node().FindAllDown<InputField>();
        EXPECT_EQ(fields.at(0)->GetText(), "haru.reads@example.com");
        fields.at(0)->SetText(address);
        fields.at(1)->SetText(typed);
        Settle();
        EXPECT_EQ(fields.at(1)->GetText(), password);
    }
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
    EXPECT_FALSE(ReachesTheApp(m_pages.back()));
}

TEST_F(Login, ATapOpensAPageAnewUnlessItIsTheSecondOfADoubleTap)
{
    m_presenter->LoginGoogle();
    StepFrames(3);
    m_presenter->LoginGoogle();
    StepFrames(3);
    EXPECT_EQ(m_pages.size(), 1u);

    StepSeconds(2);
    m_presenter->LoginGoogle();
    StepFrames(3);
    m_presenter->LoginNaver();
    StepFrames(3);
    ASSERT_EQ(m_pages.size(), 3u);

    EXPECT_FALSE(ReachesTheApp(m_pages[0]));
    EXPECT_FALSE(ReachesTheApp(m_pages[1]));
    EXPECT_TRUE(ReachesTheApp(m_pages[2]));
    WaitForScene("SignUpScreen");
    EXPECT_EQ(LoginScreenPresenter::LastLoginMethod(), SocialType::Email);
}

TEST_F(Login, AProvidersPageIsGivenUpWithTheScreen)
{
    auto const ui = App::Get<UIService>();
    ui->CurrentScene()->Node().FindAllDown<Login3rdPartyItemWidget>().at(0)->Node().FindAllDown<Button>().at(0)->Click();
    StepFrames(3);
    ui->ShowSceneUI<FindPasswordScreen>();
    StepFrames(3);
    EXPECT_FALSE(ReachesTheApp(m_pages.at(0)));
}

}
