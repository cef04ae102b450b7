#pragma once

#include "api/account/ServerSettingPacket.h"
#include "api/novels/EventBannerPackets.h"
#include "api/scripts/ScriptPackets.h"
#include "engine/json/Json.h"
#include "server/store/Novel.h"
#include "server/store/User.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Plumvine::Server
{

struct MailLimits
{
    TimeSpan ValidTime; // No further mail is sent while the last one holds.
    int MaxDailyCount = 0;

    TRELLIS_DESCRIBE(MailLimits, ValidTime, MaxDailyCount)
};

struct Settings : ServerSettingPacket
{
    TimeSpan ClockOffset;
    TimeSpan AccessTokenLife;
    TimeSpan RefreshTokenLife;
    TimeSpan CommentCoolTime;
    MailLimits VerifyMail;
    MailLimits PasswordMail;
    std::string MinimumAppVersion;

    TRELLIS_DESCRIBE_DERIVED(Settings, ServerSettingPacket, ClockOffset, AccessTokenLife, RefreshTokenLife, CommentCoolTime, VerifyMail,
        PasswordMail, MinimumAppVersion)
};

struct Shop
{
    int CatalogVersion = 0;
    std::vector<ItemPacket> Items; // Packs of a novel's own tickets take their price from the novel.

    TRELLIS_DESCRIBE(Shop, CatalogVersion, Items)
};

// Tokens are kept as digests alone.
struct Session
{
    std::string UserId;
    std::string DeviceId;
    std::string AccessDigest;
    std::string RefreshDigest;
    std::string FormerRefreshDigest; // Counts until the newer one is used, which may never have arrived.
    DateTimeOffset IssuedAt;

    TRELLIS_DESCRIBE(Session, UserId, DeviceId, AccessDigest, RefreshDigest, FormerRefreshDigest, IssuedAt)
};

TRELLIS_ENUM(GrantKind, int, VerifyAddress, ResetPassword, ProviderCode);

// What the secret in a mailed link, or the code of a sign-in provider, allows once.
struct Grant
{
    GrantKind Kind = GrantKind::VerifyAddress;
    std::string UserId; // For a provider's code, the user as that provider names them.
    std::string Address; // Where it was sent.
    DateTimeOffset ExpiredAt;

    TRELLIS_DESCRIBE(Grant, Kind, UserId, Address, ExpiredAt)
};

// All that the server knows. Every request works on a copy, so what is large is shared and immutable.
struct State
{
    Server::Settings Settings;
    Server::Shop Shop;
    std::vector<EventBannerPacket> Banners; // ImageUri names a picture.
    int64_t NextId = 1;

    std::map<std::string, User> Users;
    std::vector<Session> Sessions;
    std::map<std::string, Grant> Grants; // By the digest of the secret.

    std::map<int64_t, Novel> Novels;
    std::map<int64_t, Episode> Episodes;
    std::map<int64_t, List<EpisodeScriptPacket>> Scripts; // By episode, in the order of play.
    std::map<int64_t, Character> Characters;
    std::map<int64_t, Comment> Comments;
    std::map<std::string, std::shared_ptr<std::string const>> Pictures; // The uploaded ones, in Base64.

    int64_t NewId() { return NextId++; }

    // Without regard to case. Null when nobody has it.
    User* FindUserByEmail(std::string_view);
    User* FindUserByNickname(std::string_view);

    // These throw JsonError. A path is a JSON pointer, in which an address may stand for the id of its user.
    static State FromSaved(Json const&);
    Json ToSaved() const;
    void Set(std::string_view path, Json const& value);

    TRELLIS_DESCRIBE(
        State, Settings, Shop, Banners, NextId, Users, Sessions, Grants, Novels, Episodes, Scripts, Characters, Comments, Pictures)
};

}
