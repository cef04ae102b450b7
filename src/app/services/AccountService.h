#pragma once

#include "api/Repositories.h"
#include "core/Optional.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "foundation/records/AccountInfoPacket.h"
#include "models/account/AccountModel.h"
#include "models/account/AdjustStatementModel.h"
#include "models/novels/CoverSource.h"

namespace Plumvine::Network
{
struct AccountPacket;
}

namespace Plumvine::Services
{

TRELLIS_ENUM(RegisterEmailError, int, DuplicatedEmail);
TRELLIS_ENUM(WithdrawResult, int, Ok, NotMatchedNickname, UnknownError);

struct Adjustment
{
    int64_t Point = 0; // What the author has left.
    AdjustStatementsModel Statements;
};

// True also when both are nobody.
inline bool IsSameUser(Shared<AccountModel> const& first, Shared<AccountModel> const& second)
{
    return first && second ? first->UserId == second->UserId : !first && !second;
}

// The one holder of the signed-in user. A token is looked at when the answer has arrived: the server has then acted all the same.
class AccountService final : public Object
{
public:
    AccountService(Ref<Network::IAccountRepository>, Ref<Network::IAdjustmentRepository>);

    // Somebody else, or nobody, is signed in now. A change of the same user's record does not raise it.
    Signal<> AccountChanged;

    // None while signed out.
    Shared<AccountModel> Account() const { return m_account; }
    void SetAccount(AccountModel);
    void Clear();
    bool IsEquals(std::string_view userId) const;
    bool HasRefreshToken() const;

    // The server takes no consent for the night at sign-up.
    Task<ErrorCode> SignUpEmail(
        std::string email, std::string password, std::string nickname, bool allowsEventNotification, bool allowsNightEventNotification);
    Task<ErrorCode> SignUpSocial(
        SocialType, std::string socialToken, std::string nickname, bool allowsEventNotification, bool allowsNightEventNotification);
    Task<ErrorCode> LoginEmail(std::string email, std::string password);
    Task<ErrorCode> LoginSocial(SocialType, std::string socialToken);
    Task<Result<Unit>> LoginToken();
    Task<bool> Logout(CancellationToken = {});
    Task<WithdrawResult> Withdraw(CancellationToken = {});
    Task<Result<Network::AccountPacket, ErrorCode>> GetUser(CancellationToken = {});

    // True when the address is free.
    Task<Result<bool>> CheckEmailDuplication(std::string email);
    Task<Result<std::string, ErrorCode>> ChangeEmail(std::string email);
    Task<bool> ChangePassword(std::string password, CancellationToken = {});
    Task<Result<Unit, Optional<RegisterEmailError>>> RegisterEmail(std::string email, std::string password);

    // Never false: an address that is not verified is an error.
    Task<Result<bool>> CheckEmailVerified();
    Task<Result<AccountMailVerifyInfoPacket, ErrorCode>> GetUserMailVerify();
    Task<Result<Unit>> SendUserMailVerify(CancellationToken = {});
    void ChangeEmailVerify();

    // Whether adult content may be shown; false while signed out.
    bool IsVerifyIdentify() const;
    DateTimeOffset VerifyIdentityExpire_DateTime() const;

    // Replaces an adult cover that the user may not see. Always true.
    bool CheckVerifyIdentify(CoverSource&) const;

    Task<Result<Adjustment>> GetAdjustment(int64_t cursorIndex, int count);
    Task<Result<Adjustment, ErrorCode>> Adjust(int64_t point);

private:
    Task<ErrorCode> SignUp(
        SocialType, std::string email, std::string password, std::string socialToken, std::string nickname, bool allowsEvent);
    Task<ErrorCode> Login(SocialType, std::string email, std::string password, std::string socialToken);
    Task<Result<std::string, ErrorCode>> UpdateEmail(std::string email, std::string password);
    void Store(Shared<AccountModel>);

    Ref<Network::IAccountRepository> m_accountRepository;
    Ref<Network::IAdjustmentRepository> m_adjustmentRepository;
    Shared<AccountModel> m_account;
};

}
