#pragma once

#include "api/CommonPackets.h"
#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/format/DateTime.h"
#include "engine/json/JsonRules.h"
#include "foundation/enums/AccountEnums.h"
#include "foundation/records/AccountInfoPacket.h"
#include "models/account/AuthorType.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

TRELLIS_ENUM(LoginPlatformType, int, Other, IOS, Android);

struct AccountPacket
{
    std::string UserId;
    std::string Nickname;
    std::string Email;
    bool IsEmailVerified = false;
    Plumvine::AuthorType AuthorType = AuthorType::Normal;
    std::string PublisherName;
    bool IsVerifiedIdentity = false;
    DateTimeOffset VerifyIdentityExpiredAt;
    std::string EditorCode;

    TRELLIS_DESCRIBE(AccountPacket, UserId, Nickname, Email, IsEmailVerified, AuthorType, PublisherName, IsVerifiedIdentity,
        VerifyIdentityExpiredAt, EditorCode)
};

struct ConnectedSocialsPacket
{
    List<SocialType> ConnectedSocialTypes;

    TRELLIS_DESCRIBE(ConnectedSocialsPacket, ConnectedSocialTypes)
};

struct PointBillPacket
{
    int64_t BillId = 0;
    int64_t Point = 0;
    DateTimeOffset CreatedAt;
    bool IsCompleted = false;

    TRELLIS_DESCRIBE(PointBillPacket, BillId, Point, CreatedAt, IsCompleted)
};

struct AdjustmentPacket
{
    std::string UserId;
    int64_t Point = 0;
    DateTimeOffset CreatedAt;
    int64_t CursorIndex = 0;
    int64_t StartIndex = 0;
    int64_t LastIndex = 0;
    List<PointBillPacket> Bills;

    TRELLIS_DESCRIBE(AdjustmentPacket, UserId, Point, CreatedAt, CursorIndex, StartIndex, LastIndex, Bills)
};

struct TokenLoginRequest
{
    LoginPlatformType PlatformType = LoginPlatformType::Android;

    TRELLIS_DESCRIBE(TokenLoginRequest, PlatformType)
};

// Wherever a request has a password, it is the hash of what the user typed.
struct LocalLoginRequest : TokenLoginRequest
{
    std::string DeviceId;
    std::string Email;
    std::string Password;

    TRELLIS_DESCRIBE_DERIVED(LocalLoginRequest, TokenLoginRequest, DeviceId, Email, Password)
};

struct SocialLoginRequest : TokenLoginRequest
{
    std::string DeviceId;
    Plumvine::SocialType SocialType = SocialType::Email;
    std::string SocialToken;

    TRELLIS_DESCRIBE_DERIVED(SocialLoginRequest, TokenLoginRequest, DeviceId, SocialType, SocialToken)
};

// Holds either an address with a password or a social token.
struct SignUpRequest : TokenLoginRequest
{
    std::string DeviceId;
    Plumvine::SocialType SocialType = SocialType::Email;
    std::optional<std::string> Email;
    std::optional<std::string> Password;
    std::optional<std::string> SocialToken;
    std::string Nickname;
    bool IsAllowEventReceive = false;

    TRELLIS_JSON(SkipNull())
    TRELLIS_DESCRIBE_DERIVED(
        SignUpRequest, TokenLoginRequest, DeviceId, SocialType, Email, Password, SocialToken, Nickname, IsAllowEventReceive)
};

struct UpdateUserRequest
{
    std::optional<std::string> Email;
    std::optional<std::string> Password;

    TRELLIS_JSON(SkipNull())
    TRELLIS_DESCRIBE(UpdateUserRequest, Email, Password)
};

struct EmailPacket
{
    std::string Email;

    TRELLIS_DESCRIBE(EmailPacket, Email)
};

struct NicknameRequest
{
    std::string Nickname;

    TRELLIS_DESCRIBE(NicknameRequest, Nickname)
};

struct PasswordRequest
{
    std::string Password;

    TRELLIS_DESCRIBE(PasswordRequest, Password)
};

struct ResetPasswordRequest
{
    std::string Email;
    std::string Nickname;

    TRELLIS_DESCRIBE(ResetPasswordRequest, Email, Nickname)
};

// Unlinking sends no token.
struct SocialLinkRequest
{
    Plumvine::SocialType SocialType = SocialType::Email;
    std::optional<std::string> SocialToken;

    TRELLIS_JSON(SkipNull())
    TRELLIS_DESCRIBE(SocialLinkRequest, SocialType, SocialToken)
};

// Holds either the three flags or the push token.
struct UpdateUserSettingRequest
{
    std::optional<bool> IsAllowUpdateReceive;
    std::optional<bool> IsAllowEventReceive;
    std::optional<bool> IsAllowNightReceive;
    std::optional<std::string> FcmToken;

    TRELLIS_JSON(SkipNull())
    TRELLIS_DESCRIBE(UpdateUserSettingRequest, IsAllowUpdateReceive, IsAllowEventReceive, IsAllowNightReceive, FcmToken)
};

struct PointBillRequest
{
    int64_t Point = 0;

    TRELLIS_DESCRIBE(PointBillRequest, Point)
};

}
