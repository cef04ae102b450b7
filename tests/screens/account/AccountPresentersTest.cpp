#include "core/App.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SecureStore.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "screens/account/credentials/PasswordChangeScreenPresenter.h"
#include "screens/account/social/SocialSettingScreenPresenter.h"
#include "screens/account/withdrawal/SecessionScreenPresenter.h"
#include "screens/browse/search/KeywordListViewPresenter.h"
#include "screens/start/login/StoredLogin.h"
#include "tests/engine/support/MemoryKeyring.h"
#include "tests/screens/support/SignedInFixture.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;
using Services::AccountService;
using testing::ElementsAre;
namespace Key = Const::PlayerPrefsKey::Account;

namespace
{

class AccountPresenters : public SignedInFixture
{
protected:
    AccountPresenters()
    {
        SecureStore::SetKeyring(m_keyring);
        StoredLogin::Remember("Haru.Reads@example.com", Sample::Password());
        Settle();
    }

    std::optional<std::string> StoredPassword()
    {
        Settle();
        return m_keyring->Read(std::string(Key::PASSWORD));
    }

    std::shared_ptr<MemoryKeyring> m_keyring = std::make_shared<MemoryKeyring>();
};

}

TEST_F(AccountPresenters, TheAnswerAboutAPasswordCountsOnlyForTheTextThatWasAsked)
{
    auto const presenter = Make<PasswordChangeScreenPresenter>(App::Get<AccountService>(), 8, 16);
    presenter->SetOldPassword(Sample::Password());
    auto check = presenter->CheckOldPasswordAsync();
    presenter->SetOldPassword("something-else1");
    Await(std::move(check));
    EXPECT_EQ(presenter->State()->OldPasswordState, PasswordState::Blank);

    Await(presenter->CheckOldPasswordAsync());
    Await(presenter->CheckOldPasswordAsync());
    EXPECT_EQ(presenter->State()->OldPasswordState, PasswordState::NotMatched);
    EXPECT_EQ(m_server.TakeRequests().size(), 2);
}

TEST_F(AccountPresenters, TheStoredLoginFollowsItsOwnAccountAlone)
{
    auto const presenter = Make<PasswordChangeScreenPresenter>(App::Get<AccountService>(), 8, 16);
    presenter->SetNewPasswords("another-one1", "another-one1");
    EXPECT_TRUE(Await(presenter->ChangePasswordAsync({})));
    StoredLogin::ChangeEmail(Sample::haru, "haru.books@example.com");

    StoredLogin::ChangePassword(Sample::yunseul, "hers-alone1");
    StoredLogin::ChangeEmail(Sample::yunseul, "hers@example.com");
    StoredLogin::Forget(Sample::yunseul);
    EXPECT_EQ(StoredPassword(), "another-one1");
    EXPECT_EQ(Preferences::GetString(Key::EMAIL), "haru.books@example.com");
}

TEST_F(AccountPresenters, AWithdrawalLeavesNothingOnTheDeviceAndOneThatFailsEverything)
{
    Preferences::SetInt(Key::LAST_LOGIN_METHOD, 2);
    Preferences::SetString(KeywordListViewPresenter::PREFS_KEY, "2024-05-17 12:00:00_달빛");
    auto const presenter = Make<SecessionScreenPresenter>(App::Get<AccountService>());
    presenter->SetNicknameCheck(presenter->Nickname());
    m_server.FailNext("DELETE /user");
    EXPECT_EQ(Await(presenter->WithdrawAsync({})), Services::WithdrawResult::UnknownError);
    EXPECT_EQ(StoredPassword(), Sample::Password());
    EXPECT_TRUE(App::Get<AccountService>()->HasRefreshToken());

    EXPECT_EQ(Await(presenter->WithdrawAsync({})), Services::WithdrawResult::Ok);
    EXPECT_EQ(StoredPassword(), std::nullopt);
    EXPECT_FALSE(App::Get<AccountService>()->HasRefreshToken());
    for (auto const key : {Key::EMAIL, Key::LAST_LOGIN_METHOD, KeywordListViewPresenter::PREFS_KEY})
        EXPECT_FALSE(Preferences::HasKey(key)) << key;
}

TEST_F(AccountPresenters, ASecondTapOnAProviderSendsNothingWhileTheFirstIsUnanswered)
{
    m_server->Set("/users/" + Sample::haru + "/socials", ParseJson(R"({"2": "reader"})"));
    auto const presenter = Make<SocialSettingScreenPresenter>();
    ASSERT_TRUE(Await(presenter->FetchSocialsAsync()));
    ASSERT_THAT(presenter->State()->Connected, testing::Contains(SocialType::Kakao));

    Trellis::Run(presenter->ToggleAsync(SocialType::Kakao));
    Trellis::Run(presenter->ToggleAsync(SocialType::Kakao));
    Settle();
    EXPECT_THAT(m_server.TakeRequests(), ElementsAre("GET /user/socials", "DELETE /user/social"));
    EXPECT_FALSE(presenter->State()->Connected.contains(SocialType::Kakao));
}

}
