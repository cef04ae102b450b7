#pragma once

#include "engine/format/DateTime.h"
#include "models/account/AuthorType.h"

#include <string>

namespace Plumvine
{

struct AccountModel
{
    std::string UserId;
    std::string Nickname;
    std::string Email;
    bool IsEmailVerified = false;
    AuthorType Grade = AuthorType::Normal;
    std::string Publisher;
    bool IsVerifiedIdentity = false;
    DateTimeOffset VerifyIdentityExpiredAt;
    std::string EditorCode;

    static AccountModel EMPTY() { return {}; }
    bool operator==(AccountModel const&) const = default;
};

}
