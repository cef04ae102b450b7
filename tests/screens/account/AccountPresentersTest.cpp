/*
 * Runs the presenters of the account screens against a test server and checks what stays on the
 * device: stored login, preferences, drafts and tokens. The fixture puts a login into an in-memory
 * keyring before each test. Await waits for a call's result, while Trellis::Run starts one and
 * leaves it pending, so that a second tap can meet it; Settle lets pending work finish before the
 * checks.
 */
#include "api/social/OAuth2.h"
#include "app/services/CoinService.h"
#include "app/services/SaveLocalData.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/http/HttpClient.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SecureStore.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "screens/account/UserScreenPresenter.h"
#include "screens/account/credentials/PasswordChangeScreenPresenter.h"
#include "screens/account/credentials/VerifyIdentityScreenParameter.h"
#include "screens/account/social/SocialSettingScreenPresenter.h"
#include "screens/account/withdrawal/SecessionScreenPresenter.h"
#include "screens/browse/search/KeywordListViewPresenter.h"
#include "screens/start/login/StoredLogin.h"
#include "tests/engine/support/MemoryKeyring.h"
#include "tests/screens/support/SignedInFixture.h"
#include "ui/UIScene.h"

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
        App::Register(Make<Services::SaveLocalData>());
        App::Register(Make<LocalStorage::LocalStorageMgr>());
        // Comes before Remember, so that the login lands in the keyring that StoredPassword reads.
        SecureStore::SetKeyring(m_keyring);
        StoredLogin::Remember("Haru.Reads@example.com", Sample::Password());
        Settle();
    }

    std::optional<std::string> StoredPassword()
    {
        // Lets pending work finish, so that the keyring is read in its final state; an absent
        // password gives nullopt.
        Settle();
        return m_keyring->Read(std::string(Key::PASSWORD));
    }

    static Path WriteDraft(std::string const& userId)
    {
        // The user id is part of the name, which sets one user's drafts apart from another's. The
        // tests look at whether the file exists, not at its text.
        auto const file = Paths::Data() / (Const::Workshop::Editor::LocalScriptFileName(userId, 101) + ".dat");
        Files::WriteText(file, "unsaved");
        return file;
    }

    std::shared_ptr<MemoryKeyring> m_keyring = std::make_shared<MemoryKeyring>();
};

}

TEST_F(AccountPresenters, TwoPressesOpenOnePageForTheIdentity)
{
    App::Register(Make<Corvelle::Network::WebService>())->SetHost("https://api.example");
    auto pages = 0;
    Platform::Get().WebAddressOpened.Connect(m_service.Get(), [&](std::string_view) { ++pages; });

    m_service->ShowSceneUI<VerifyIdentityScreen>();
    auto const button = m_service->CurrentScene()->Node().FindDown<Button>();
    button->Click();
    button->Click();
    Settle();
    EXPECT_EQ(pages, 1);
}

TEST_F(AccountPresenters, TheAnswerAboutAPasswordCountsOnlyForTheTextThatWasAsked)
{
    auto const presenter = Make<PasswordChangeScreenPresenter>(App::Get<AccountService>(), 8, 16);
    presenter->SetOldPassword(Sample::Password());
    // Left pending on purpose: the text changes before the answer is taken, so the result for the
    // old text must not be shown as that of the new one.
    auto check = presenter->CheckOldPasswordAsync();
    presenter->SetOldPassword("something-else1");
    Await(std::move(check));
    EXPECT_EQ(presenter->State()->OldPasswordState, PasswordState::Blank);

    Await(presenter->CheckOldPasswordAsync());
    Await(presenter->CheckOldPasswordAsync());
    EXPECT_EQ(presenter->State()->OldPasswordState, PasswordState::NotMatched);
    // Three checks, two requests: one for the first text and one for the second, whose answer is
    // kept for the repeat.
    EXPECT_EQ(m_server.TakeRequests().size(), 2);
}

TEST_F(AccountPresenters, AnOldPasswordThatCouldNotBeCheckedIsCheckedAtTheConfirmation)
{
    auto const presenter = Make<PasswordChangeScreenPresenter>(App::Get<AccountService>(), 8, 16);
    presenter->SetNewPasswords("another-one1", "another-one1");
    // The wrong password goes first, because the round with the right one ends in a changed
    // password.
    for (auto const& [oldPassword, isRight] : {std::pair("something-else1", false), {"plum-vine1", true}})
    {
        presenter->SetOldPassword(oldPassword);
        EXPECT_FALSE(presenter->State()->CanConfirm());
        m_server.FailNext("GET /user/validation/password/");
        Await(presenter->CheckOldPasswordAsync());
        // A failed check leaves the question open, so confirming is allowed and
        // ChangePasswordAsync gives the verdict.
        EXPECT_TRUE(presenter->State()->CanConfirm());
        EXPECT_EQ(Await(presenter->ChangePasswordAsync({})), isRight);
    }
    // One global error for each failed check.
    EXPECT_EQ(m_server.TakeGlobalErrors().size(), 2u);
}

TEST_F(AccountPresenters, TheStoredLoginFollowsItsOwnAccountAlone)
{
    auto const presenter = Make<PasswordChangeScreenPresenter>(App::Get<AccountService>(), 8, 16);
    presenter->SetNewPasswords("another-one1", "another-one1");
    EXPECT_TRUE(Await(presenter->ChangePasswordAsync({})));
    StoredLogin::ChangeEmail(Sample::haru, "haru.books@example.com");

    // These name another user than the one whose login is stored, so neither the password in the
    // keyring nor the address in the preferences may change.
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
    auto const ownDraft = WriteDraft(App::Get<AccountService>()->Account()->UserId);
    auto const otherDraft = WriteDraft("somebody-else");
    auto const presenter = Make<SecessionScreenPresenter>(App::Get<AccountService>());
    // The typed name matches, so the first attempt fails by the server's refusal alone.
    presenter->SetNicknameCheck(presenter->Nickname());
    m_server.FailNext("DELETE /user");
    EXPECT_EQ(Await(presenter->WithdrawAsync({})), Services::WithdrawResult::UnknownError);
    EXPECT_EQ(StoredPassword(), Sample::Password());
    EXPECT_TRUE(App::Get<AccountService>()->HasRefreshToken());
    EXPECT_TRUE(Files::Exists(ownDraft));

    EXPECT_EQ(Await(presenter->WithdrawAsync({})), Services::WithdrawResult::Ok);
    EXPECT_EQ(StoredPassword(), std::nullopt);
    EXPECT_FALSE(App::Get<AccountService>()->HasRefreshToken());
    for (auto const key : {Key::EMAIL, Key::LAST_LOGIN_METHOD, KeywordListViewPresenter::PREFS_KEY})
        EXPECT_FALSE(Preferences::HasKey(key)) << key;
    // The user's own draft goes with the account, while that of another user on the same device
    // stays.
    EXPECT_FALSE(Files::Exists(ownDraft));
    EXPECT_TRUE(Files::Exists(otherDraft));
}

TEST_F(AccountPresenters, HistoryAndUnsavedWorkOutlastASignOutAndTheNextUserFindsNoHistory)
{
    auto const draft = WriteDraft(App::Get<AccountService>()->Account()->UserId);
    auto const localData = App::Get<Services::SaveLocalData>();
    localData->SaveRecentCharacter(7, 1, 101);
    Preferences::SetString("SavedLatestUseCharIds_101", "7");
    Preferences::SetString(KeywordListViewPresenter::PREFS_KEY, "2024-05-17 12:00:00_달빛");

    auto const presenter = Make<UserScreenPresenter>(App::Get<AccountService>(), App::Get<Services::CoinService>());
    ASSERT_TRUE(Await(presenter->LogoutAsync({})));
    // The same user comes back and finds the history; it is the sign-in of a different user that
    // clears it.
    SignIn(Sample::haru);
    EXPECT_TRUE(Preferences::HasKey(KeywordListViewPresenter::PREFS_KEY));
    EXPECT_TRUE(Preferences::HasKey("SavedLatestUseCharIds_101"));
    EXPECT_FALSE(localData->MyGameData().UseCharacterDic.empty());

    SignIn(Sample::yunseul);
    EXPECT_FALSE(Preferences::HasKey(KeywordListViewPresenter::PREFS_KEY));
    EXPECT_FALSE(Preferences::HasKey("SavedLatestUseCharIds_101"));
    EXPECT_FALSE(Files::Exists(Services::SaveLocalData::FilePath()));
    // The service held since the start must forget its data in memory too, not just lose its file.
    EXPECT_TRUE(localData->MyGameData().UseCharacterDic.empty());
    // Neither the sign-out nor the sign-in of another user touches the first user's draft or the
    // stored login.
    EXPECT_TRUE(Files::Exists(draft));
    EXPECT_EQ(StoredPassword(), Sample::Password());
}

TEST_F(AccountPresenters, AProviderIsUnlinkedWhenTheServerSaysSoAndASecondTapMeanwhileSendsNothing)
{
    // The key 2 is what IsConnected reports as Kakao below.
    m_server->Set("/users/" + Sample::haru + "/socials", ParseJson(R"({"2": "reader"})"));
    auto const presenter = Make<SocialSettingScreenPresenter>();
    ASSERT_TRUE(Await(presenter->FetchSocialsAsync()));
    ASSERT_TRUE(presenter->State()->IsConnected(SocialType::Kakao));
    m_server.FailNext("DELETE /user/social");
    Await(presenter->ToggleAsync(SocialType::Kakao));
    EXPECT_TRUE(presenter->State()->IsConnected(SocialType::Kakao));

    // Drops the requests made so far, so that the list below holds those of the two taps.
    m_server.TakeRequests();
    Trellis::Run(presenter->ToggleAsync(SocialType::Kakao));
    // Starts while the first is pending and must be ignored; otherwise it could send a second
    // DELETE or link the account again.
    Trellis::Run(presenter->ToggleAsync(SocialType::Kakao));
    Settle();
    EXPECT_THAT(m_server.TakeRequests(), ElementsAre("DELETE /user/social"));
    EXPECT_FALSE(presenter->State()->IsConnected(SocialType::Kakao));
}

TEST_F(AccountPresenters, ADoubleTapOpensOnePageToLinkAndLeavingGivesItUp)
{
    Network::OAuth2::SetServerConfiguration(m_server->Configuration());
    auto presenter = Make<SocialSettingScreenPresenter>();
    std::vector<std::string> pages;
    Platform::Get().WebAddressOpened.Connect(presenter.Get(), [&](std::string_view address) { pages.emplace_back(address); });
    for (auto const provider : {SocialType::Kakao, SocialType::Kakao, SocialType::Naver})
    {
        Trellis::Run(presenter->ToggleAsync(provider));
        StepFrames(3);
    }
    // Kakao's second tap adds none: one page for Kakao and one for Naver.
    ASSERT_EQ(pages.size(), 2u);

    // Destroying the presenter gives up the links, after which the page addresses no longer get a
    // successful answer.
    presenter = {};
    StepFrames(3);
    for (auto const& page : pages)
        EXPECT_FALSE(Await(HttpClient::SendAsync({.Address = page})).IsSuccess());
}

}
