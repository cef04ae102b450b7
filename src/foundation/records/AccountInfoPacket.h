#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/format/DateTime.h"
#include "foundation/enums/AccountEnums.h"

#include <string>

namespace Plumvine
{

struct AccountMailVerifyInfoPacket
{
    std::string Email;
    DateTimeOffset CurrentSendAt;
    int MaxDailySendCount = 0;
    int CurrentDailySendCount = 0;
    int MailValidSeconds = 0;

    TRELLIS_DESCRIBE(AccountMailVerifyInfoPacket, Email, CurrentSendAt, MaxDailySendCount, CurrentDailySendCount, MailValidSeconds)
};

struct AccountInfoPacket : AccountMailVerifyInfoPacket
{
    std::string Nickname;
    List<SocialType> ConnectedSocialTypes;

    TRELLIS_DESCRIBE_DERIVED(AccountInfoPacket, AccountMailVerifyInfoPacket, Nickname, ConnectedSocialTypes)
};

}
