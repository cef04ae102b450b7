/*
 * Signs users up, in and out through the account repository and holds the record of whoever is
 * signed in. Sign-ups and logins with credentials end in SignUp and Login, which share SetAccount
 * with the token login; there crash reports and local history are switched over before Store
 * replaces the record and raises the signal. Calls that change the held record after a wait for
 * user data, mail status or a new address remember who asked and compare on return, since a
 * sign-out or another login can happen in between. A changed address or verification flag is
 * written straight to the record, past Store.
 */
#include "app/services/AccountService.h"

#include "api/Quietly.h"
#include "api/account/AccountCalls.h"
#include "api/account/AccountPacketMapper.h"
#include "api/account/AccountRepository.h"
#include "api/workshop/AdjustmentRepository.h"
#include "app/Analytics.h"
#include "app/services/AccountTraces.h"
#include "engine/base/Ascii.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Services
{

namespace
{

// GetAdjustment and Adjust share this, so both answers carry the points and a page of statements.
// The last value is true for a page with at least one bill and false for an empty one.
Adjustment ToAdjustment(Network::AdjustmentPacket const& packet)
{
    auto const toModel = [](auto const& bill) { return Shared(Network::PointBillPacketMapper::ToModel(bill)); };
    return {
        packet.Point, {ToList(packet.Bills | std::views::transform(toModel)), packet.StartIndex, packet.LastIndex, !packet.Bills.empty()}};
}

}

AccountService::AccountService(Ref<Network::IAccountRepository> accountRepository, Ref<Network::IAdjustmentRepository> adjustmentRepository)
    : m_accountRepository(std::move(accountRepository))
    , m_adjustmentRepository(std::move(adjustmentRepository))
{
}

// The id is read twice before the record is moved away. Store comes last because it raises the
// signal: listeners then find crash reports and history already switched to the new user.
void AccountService::SetAccount(AccountModel account)
{
    Analytics::SetCrashReportUserId(account.UserId);
    AccountTraces::KeepHistoryOf(account.UserId);
    Store(std::move(account));
}

// The history on the device stays, so the same user finds it again at the next login;
// KeepHistoryOf wipes it when somebody else signs in.
void AccountService::Clear()
{
    Analytics::SetCrashReportUserId("");
    Store(nullptr);
}

bool AccountService::IsEquals(std::string_view userId) const
{
    return m_account && m_account->UserId == userId;
}

bool AccountService::HasRefreshToken() const
{
    return m_accountRepository->HasRefreshToken();
}

Task<ErrorCode> AccountService::SignUpEmail(
    std::string email, std::string password, std::string nickname, bool allowsEventNotification, bool)
{
    // Both kinds of sign-up share one request: this one leaves the social token empty, the social
    // one leaves the email and password empty.
    return SignUp(SocialType::Email, std::move(email), std::move(password), "", std::move(nickname), allowsEventNotification);
}

Task<ErrorCode> AccountService::SignUpSocial(
    SocialType type, std::string socialToken, std::string nickname, bool allowsEventNotification, bool)
{
    return SignUp(type, "", "", std::move(socialToken), std::move(nickname), allowsEventNotification);
}

Task<ErrorCode> AccountService::LoginEmail(std::string email, std::string password)
{
    return Login(SocialType::Email, std::move(email), std::move(password), "");
}

Task<ErrorCode> AccountService::LoginSocial(SocialType type, std::string socialToken)
{
    return Login(type, "", "", std::move(socialToken));
}

Task<Result<Unit>> AccountService::LoginToken()
{
    auto const account = co_await m_accountRepository->Login();
    if (!account.IsOk())
        co_return Error();
    Analytics::LogEvent("login", "LoginGroup", "Token");
    SetAccount(account.Value());
    co_return Ok();
}

Task<bool> AccountService::Logout(CancellationToken token)
{
    auto const code = co_await m_accountRepository->Logout();
    token.ThrowIfCancelled();
    if (code == ErrorCode::OK)
        Clear();
    co_return code == ErrorCode::OK;
}

Task<WithdrawResult> AccountService::Withdraw(CancellationToken token)
{
    auto const code = co_await m_accountRepository->Delete();
    token.ThrowIfCancelled();
    if (code != ErrorCode::OK)
        co_return WithdrawResult::UnknownError;
    Clear();
    co_return WithdrawResult::Ok;
}

Task<Result<Network::AccountPacket, ErrorCode>> AccountService::GetUser(CancellationToken token)
{
    auto const asker = m_account;
    auto const user = co_await m_accountRepository->GetUser();
    // The answer is stored if the user who asked is still the one signed in. Without this test, a
    // reply that arrives after a sign-out would bring the old user back.
    if (user.IsOk() && IsSameUser(asker, m_account))
        Store(Network::AccountPacketMapper::ToAccountModel(user.Value()));
    // Checked after the store, so a caller that gave up still leaves the fresher record behind.
    token.ThrowIfCancelled();
    co_return user;
}

Task<Result<bool>> AccountService::CheckEmailDuplication(std::string email)
{
    return m_accountRepository->CheckEmailDuplication(std::move(email));
}

Task<Result<std::string, ErrorCode>> AccountService::ChangeEmail(std::string email)
{
    return UpdateEmail(std::move(email), "");
}

Task<bool> AccountService::ChangePassword(std::string password, CancellationToken token)
{
    auto const updated = co_await m_accountRepository->Update("", std::move(password));
    token.ThrowIfCancelled();
    co_return updated.IsOk();
}

Task<Result<Unit, Optional<RegisterEmailError>>> AccountService::RegisterEmail(std::string email, std::string password)
{
    auto const updated = co_await UpdateEmail(std::move(email), std::move(password));
    if (updated.IsOk())
        co_return Ok();
    // A taken address is the one failure with a name. Every other one becomes an error with an
    // empty optional, so callers must handle a failure without a value.
    co_return Error(updated.Error() == ErrorCode::DUPLICATED_EMAIL ? std::optional(RegisterEmailError::DuplicatedEmail) : std::nullopt);
}

// Works through a side effect: for a verified address the request fails with
// ALREADY_VERIFIED_EMAIL, GetUserMailVerify then sets the flag, and the flag is read here
// afterwards. A successful answer therefore counts as not verified. While signed out, or with a
// blank address, no request is made.
Task<Result<bool>> AccountService::CheckEmailVerified()
{
    if (!m_account || IsEmptyOrWhiteSpace(m_account->Email))
        co_return Error();
    auto const info = co_await GetUserMailVerify();
    // The answer "already verified" has marked the account. Any other failure says nothing about the address, so what is known stands.
    if (info.IsOk() || !m_account || !m_account->IsEmailVerified)
        co_return Error();
    co_return Ok(true);
}

Task<Result<AccountMailVerifyInfoPacket, ErrorCode>> AccountService::GetUserMailVerify()
{
    auto const asker = m_account;
    auto const info = co_await m_accountRepository->GetUserMailVerify();
    // The error is returned unchanged even after the account is marked, so a caller that tests
    // IsOk alone cannot tell "already verified" from a real failure.
    if (!info.IsOk() && info.Error() == ErrorCode::ALREADY_VERIFIED_EMAIL && IsSameUser(asker, m_account))
        ChangeEmailVerify();
    co_return info;
}

Task<Result<Unit>> AccountService::SendUserMailVerify(CancellationToken token)
{
    auto request = Network::WebServiceHelper::CallPostUserMailVerify();
    if (token.IsCancelled() || !(co_await request).IsOk())
        co_return Error();
    co_return Ok();
}

void AccountService::ChangeEmailVerify()
{
    if (m_account)
        m_account = m_account.With([](auto& account) { account.IsEmailVerified = true; });
}

// Compares with the clock on each call, so the permission lapses without any event. At the exact
// moment of expiry it is already false.
bool AccountService::IsVerifyIdentify() const
{
    return m_account && m_account->IsVerifiedIdentity && m_account->VerifyIdentityExpiredAt > DateTimeOffset::UtcNow();
}

DateTimeOffset AccountService::VerifyIdentityExpire_DateTime() const
{
    // The epoch stands for nobody signed in and compares as long expired.
    return m_account ? m_account->VerifyIdentityExpiredAt : DateTimeOffset::UnixEpoch();
}

bool AccountService::CheckVerifyIdentify(CoverSource& cover) const
{
    if (cover.IsAdultContent && !IsVerifyIdentify())
        cover = CoverSource::NOT_VERIFY_COVER();
    return true;
}

Task<Result<Adjustment>> AccountService::GetAdjustment(int64_t cursorIndex, int count)
{
    auto const packet = co_await m_adjustmentRepository->Get(cursorIndex, count);
    if (!packet.IsOk())
        co_return Error();
    co_return Ok(ToAdjustment(packet.Value()));
}

Task<Result<Adjustment, ErrorCode>> AccountService::Adjust(int64_t point)
{
    auto const packet = co_await m_adjustmentRepository->Adjust(point);
    if (!packet.IsOk())
        co_return Error(packet.Error());
    co_return Ok(ToAdjustment(packet.Value()));
}

Task<ErrorCode> AccountService::SignUp(
    SocialType type, std::string email, std::string password, std::string socialToken, std::string nickname, bool allowsEvent)
{
    auto const user = co_await m_accountRepository->SignUp(
        type, std::move(email), std::move(password), std::move(socialToken), std::move(nickname), allowsEvent);
    // A failed sign-up ends here, before the held account is touched.
    if (!user.IsOk())
        co_return user.Error();
    Analytics::LogEvent("sign_up", "SignUpGroup", EnumName(type));
    SetAccount(Network::AccountPacketMapper::ToAccountModel(user.Value()));
    co_return ErrorCode::OK;
}

Task<ErrorCode> AccountService::Login(SocialType type, std::string email, std::string password, std::string socialToken)
{
    auto const account = co_await m_accountRepository->Login(type, std::move(email), std::move(password), std::move(socialToken));
    if (!account.IsOk())
        co_return account.Error();
    SetAccount(account.Value());
    Analytics::LogEvent("login", "LoginGroup", EnumName(type));
    co_return ErrorCode::OK;
}

Task<Result<std::string, ErrorCode>> AccountService::UpdateEmail(std::string email, std::string password)
{
    auto const asker = m_account;
    // The address is copied because it is needed again after the wait; the password is not, and is
    // moved.
    auto const updated = co_await m_accountRepository->Update(email, std::move(password));
    if (!updated.IsOk())
    {
        // When only the reply was lost, the account has the new address all the same.
        if (!IsRefusal(updated.Error()))
        {
            // Loads the record again to see what the server holds. If the change did go through,
            // GetUser has stored the new address, and the call succeeds with the spelling from the
            // record; if not, the first error is returned.
            co_await Network::WebServiceHelper::Quietly([this] { return GetUser(); });
            // The account needs its own test, because IsSameUser is also true when nobody was
            // signed in before and nobody is now.
            if (m_account && IsSameUser(asker, m_account) && EqualsIgnoringCase(m_account->Email, email))
                co_return Ok(m_account->Email);
        }
        co_return Error(updated.Error());
    }

    // An answer without an address means that the requested one is taken as the new one.
    auto const address = updated.Value().value_or(email);
    // If somebody else has signed in meanwhile, the change still succeeded for the one who asked:
    // the address is returned, but the present record stays untouched.
    if (m_account && IsSameUser(asker, m_account))
    {
        m_account = m_account.With(
            [&](auto& account)
            {
                account.Email = address;
                // What was verified was the old address, so the flag must not carry over to the
                // new one.
                account.IsEmailVerified = false;
            });
    }
    co_return Ok(address);
}

void AccountService::Store(Shared<AccountModel> account)
{
    // The exchange puts the new record in place before the signal, so listeners that call
    // Account() see it. The record is copied, not moved, since the comparison still needs it. A
    // newer record of the same user passes silently; going from a user to nobody raises the
    // signal, from nobody to nobody does not.
    if (!IsSameUser(std::exchange(m_account, account), account))
        AccountChanged();
}

}
