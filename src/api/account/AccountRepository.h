#pragma once

#include "api/Repositories.h"
#include "api/account/AccountPackets.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/account/AccountModel.h"

#include <optional>
#include <string>

namespace Plumvine::Network
{

class NetworkAccountRepository final : public Object
{
public:
    bool HasRefreshToken() const;
    Task<Result<AccountPacket, ErrorCode>> SignUp(
        SocialType socialType, std::string email, std::string password, std::string socialToken, std::string nickname, bool allowsEvent);

    // Without a type it signs in by the stored token.
    Task<Result<AccountModel, ErrorCode>> Login(
        std::optional<SocialType> socialType, std::string email, std::string password, std::string socialToken);

    Task<Result<AccountModel>> Login();
    Task<ErrorCode> Logout();

    // Changes what is not empty. The answer is the account's address, when the server names it.
    Task<Result<std::optional<std::string>, ErrorCode>> Update(std::string email, std::string password);

    Task<ErrorCode> Delete();

    // True when the address is free.
    Task<Result<bool>> CheckEmailDuplication(std::string email);

    Task<Result<AccountPacket, ErrorCode>> GetUser();

    // Fails with ALREADY_VERIFIED_EMAIL when there is nothing left to verify.
    Task<Result<AccountMailVerifyInfoPacket, ErrorCode>> GetUserMailVerify();
};

}
