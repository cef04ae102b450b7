#pragma once

#include "api/account/AccountPackets.h"
#include "api/novels/EpisodePackets.h"
#include "api/novels/FavoriteNovelPacket.h"
#include "api/wallet/WalletPackets.h"
#include "foundation/records/NotificationSettingPacket.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Server
{

using namespace Plumvine::Network;

// Tickets of one novel that were bought or given together.
struct TicketLot
{
    int64_t NovelId = 0;
    ServerTicketType Type = ServerTicketType::PaidRental;
    int Count = 0;
    int Remaining = 0;
    DateTimeOffset CreatedAt;

    TRELLIS_DESCRIBE(TicketLot, NovelId, Type, Count, Remaining, CreatedAt)
};

// Its lists only grow, at the end: the position of a row is its id.
struct Wallet
{
    int64_t Coins = 0;
    std::vector<TicketLot> Tickets;

    // The shared tickets. The next free one is due one refill time after RefilledAt.
    int FreeTickets = 0;
    int EventTickets = 0;
    int PossessTickets = 0;
    DateTimeOffset RefilledAt;

    DateTimeOffset PremiumPassExpiredAt;
    DateTimeOffset AdFreePassExpiredAt;

    std::vector<CoinHistoryPacket> CoinHistory;
    std::vector<SharedTicketHistoryPacket> SharedTicketHistory;
    std::vector<TicketUseHistoryPacket> TicketUses;

    TRELLIS_DESCRIBE(Wallet, Coins, Tickets, FreeTickets, EventTickets, PossessTickets, RefilledAt, PremiumPassExpiredAt,
        AdFreePassExpiredAt, CoinHistory, SharedTicketHistory, TicketUses)
};

struct License
{
    LicenseKind Kind = LicenseKind::Empty;
    std::optional<DateTimeOffset> ExpiredAt; // Of a rental.

    TRELLIS_DESCRIBE(License, Kind, ExpiredAt)
};

struct PasswordHash
{
    std::string Salt;
    std::string Hash;

    TRELLIS_DESCRIBE(PasswordHash, Salt, Hash)
};

struct SentMails
{
    DateTimeOffset LastAt;
    int CountOnThatDay = 0;

    TRELLIS_DESCRIBE(SentMails, LastAt, CountOnThatDay)
};

struct SentReport
{
    int64_t Reason = 0;
    std::string Message;

    TRELLIS_DESCRIBE(SentReport, Reason, Message)
};

struct User
{
    std::string Id;
    std::string Nickname;
    std::string Email;
    bool IsEmailVerified = false;
    std::optional<PasswordHash> Password;
    std::map<SocialType, std::string> Socials; // The user's id with each provider.
    DateTimeOffset CreatedAt;
    DateTimeOffset IdentityExpiredAt;
    std::optional<std::string> BanReason;
    SentMails VerifyMails;
    SentMails PasswordMails;
    bool HasEventConsent = false;
    std::map<std::string, NotificationSettingPacket> Devices;

    Plumvine::AuthorType AuthorType = AuthorType::Normal;
    std::string PublisherName;
    std::string EditorCode;
    int64_t Points = 0;
    std::vector<PointBillPacket> Bills; // Oldest first.

    Server::Wallet Wallet;
    std::vector<FavoriteNovelPacket> Favorites;
    std::map<int64_t, SentReport> NovelReports;
    std::map<int64_t, SentReport> CommentReports;
    DateTimeOffset LastCommentAt;

    // By the id of the episode.
    std::map<int64_t, EpisodeRecordPacket> Readings;
    std::map<int64_t, int> Ratings;
    std::map<int64_t, License> Licenses;

    TRELLIS_DESCRIBE(User, Id, Nickname, Email, IsEmailVerified, Password, Socials, CreatedAt, IdentityExpiredAt, BanReason, VerifyMails,
        PasswordMails, HasEventConsent, Devices, AuthorType, PublisherName, EditorCode, Points, Bills, Wallet, Favorites, NovelReports,
        CommentReports, LastCommentAt, Readings, Ratings, Licenses)
};

}
