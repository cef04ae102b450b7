#pragma once

#include "api/account/AccountPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/account/AccountModel.h"

#include <optional>
#include <string>

namespace Plumvine::Network
{

class IAccountRepository : public Object
{
public:
    virtual bool HasRefreshToken() const = 0;
    virtual Task<Result<AccountPacket, ErrorCode>> SignUp(
        SocialType socialType, std::string email, std::string password, std::string socialToken, std::string nickname, bool allowsEvent)
        = 0;

    // Without a type it signs in by the stored token.
    virtual Task<Result<AccountModel, ErrorCode>> Login(
        std::optional<SocialType> socialType, std::string email, std::string password, std::string socialToken)
        = 0;

    virtual Task<Result<AccountModel>> Login() = 0;
    virtual Task<ErrorCode> Logout() = 0;

    // Changes what is not empty. The answer is the account's address, when the server names it.
    virtual Task<Result<std::optional<std::string>, ErrorCode>> Update(std::string email, std::string password) = 0;

    virtual Task<ErrorCode> Delete() = 0;

    // True when the address is free.
    virtual Task<Result<bool>> CheckEmailDuplication(std::string email) = 0;

    virtual Task<Result<AccountPacket, ErrorCode>> GetUser() = 0;

    // Fails with ALREADY_VERIFIED_EMAIL when there is nothing left to verify.
    virtual Task<Result<AccountMailVerifyInfoPacket, ErrorCode>> GetUserMailVerify() = 0;
};

class NetworkAccountRepository final : public IAccountRepository
{
public:
    bool HasRefreshToken() const override;
    Task<Result<AccountPacket, ErrorCode>> SignUp(SocialType socialType, std::string email, std::string password, std::string socialToken,
        std::string nickname, bool allowsEvent) override;
    Task<Result<AccountModel, ErrorCode>> Login(
        std::optional<SocialType> socialType, std::string email, std::string password, std::string socialToken) override;
    Task<Result<AccountModel>> Login() override;
    Task<ErrorCode> Logout() override;
    Task<Result<std::optional<std::string>, ErrorCode>> Update(std::string email, std::string password) override;
    Task<ErrorCode> Delete() override;
    Task<Result<bool>> CheckEmailDuplication(std::string email) override;
    Task<Result<AccountPacket, ErrorCode>> GetUser() override;
    Task<Result<AccountMailVerifyInfoPacket, ErrorCode>> GetUserMailVerify() override;
};

}
