#pragma once

#include "api/novels/EpisodePackets.h"
#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/format/DateTime.h"
#include "engine/json/JsonRules.h"
#include "foundation/enums/ContentEnums.h"
#include "models/wallet/SubscriptionPassModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Network
{

// The server's numbers for the kinds of ticket. The General ones are the shared tickets.
TRELLIS_ENUM(ServerTicketType, int, None, RefillRental, PresentRental, EventRental, PaidRental, PaidPossess = 10, RefillPossess,
    PresentPossess, GeneralRefillRental = 101, GeneralEventRental = 103, GeneralPaidPossess = 110);

TRELLIS_ENUM(CoinHistoryType, int, Buy, Event, Used = 10);

// The times are Unix milliseconds.
struct ItemPacket
{
    int64_t ItemId = 0;
    std::string Name;
    Plumvine::ItemType ItemType = Plumvine::ItemType::None;
    int Count = 0;
    double Price = 0;
    PriceUnitType PriceUnit = PriceUnitType::None;
    std::optional<int64_t> SellStartAt;
    std::optional<int64_t> SellEndAt;
    std::optional<int64_t> SaleStartAt;
    std::optional<int64_t> SaleEndAt;
    std::optional<double> SalePer;
    std::optional<int64_t> BuyLimitCount;

    bool operator==(ItemPacket const&) const = default;
    TRELLIS_DESCRIBE(
        ItemPacket, ItemId, Name, ItemType, Count, Price, PriceUnit, SellStartAt, SellEndAt, SaleStartAt, SaleEndAt, SalePer, BuyLimitCount)
    TRELLIS_JSON(SkipNull())
};

struct ItemCatalogPacket
{
    int CatalogVersion = 0;
    std::vector<ItemPacket> Products;

    bool operator==(ItemCatalogPacket const&) const = default;
    TRELLIS_DESCRIBE(ItemCatalogPacket, CatalogVersion, Products)
};

struct CoinItemPacket
{
    int64_t UserCoin = 0;

    bool operator==(CoinItemPacket const&) const = default;
    TRELLIS_DESCRIBE(CoinItemPacket, UserCoin)
};

struct CoinPacket
{
    int64_t CoinCount = 0;

    TRELLIS_DESCRIBE(CoinPacket, CoinCount)
};

struct CoinProductsPacket
{
    CoinPacket Coin;
    List<ItemPacket> Items;

    TRELLIS_DESCRIBE(CoinProductsPacket, Coin, Items)
};

struct CoinPurchasePacket
{
    CoinPacket Coin;

    TRELLIS_DESCRIBE(CoinPurchasePacket, Coin)
};

// The catalogue of shared tickets has no rental packs.
struct TicketCatalogPacket
{
    int64_t CatalogVersion = 0;
    List<ItemPacket> Rental;
    List<ItemPacket> Possess;

    TRELLIS_DESCRIBE(TicketCatalogPacket, CatalogVersion, Rental, Possess)
};

struct OwnTicketsPacket
{
    int PaidRental = 0;
    int RefillRental = 0;
    int PresentRental = 0;
    int EventRental = 0;
    int PaidPossess = 0;
    int RefillPossess = 0;
    int PresentPossess = 0;

    TRELLIS_DESCRIBE(OwnTicketsPacket, PaidRental, RefillRental, PresentRental, EventRental, PaidPossess, RefillPossess, PresentPossess)
};

struct OwnSharedTicketsPacket
{
    int GeneralRefillRental = 0;
    int GeneralEventRental = 0;
    int GeneralPaidPossess = 0;
    std::optional<DateTimeOffset> NextRentalTicketRefilledAt;

    TRELLIS_DESCRIBE(OwnSharedTicketsPacket, GeneralRefillRental, GeneralEventRental, GeneralPaidPossess, NextRentalTicketRefilledAt)
};

struct TicketPurchasePacket
{
    std::optional<CoinPacket> Coin;
    std::optional<OwnTicketsPacket> Tickets;

    TRELLIS_DESCRIBE(TicketPurchasePacket, Coin, Tickets)
};

struct SharedTicketPurchasePacket
{
    std::optional<CoinPacket> Coin;
    std::optional<OwnSharedTicketsPacket> Tickets;

    TRELLIS_DESCRIBE(SharedTicketPurchasePacket, Coin, Tickets)
};

// A pass that was never owned ran out at the Unix epoch.
struct PassPacket
{
    DateTimeOffset ExpiredAt;

    TRELLIS_DESCRIBE(PassPacket, ExpiredAt)
};

struct OwnAllSubscriptionPassPacket
{
    PassPacket PremiumPass;
    PassPacket AdFreePass;

    List<SubscriptionPassModel> ToReadOnlyList() const { return {Find(SubscriptionPassType::Premium), Find(SubscriptionPassType::AdFree)}; }

    SubscriptionPassModel Find(SubscriptionPassType type) const
    {
        if (type == SubscriptionPassType::Premium)
            return {type, PremiumPass.ExpiredAt};
        return type == SubscriptionPassType::AdFree ? SubscriptionPassModel{type, AdFreePass.ExpiredAt} : SubscriptionPassModel::EMPTY();
    }

    TRELLIS_DESCRIBE(OwnAllSubscriptionPassPacket, PremiumPass, AdFreePass)
};

struct PassPurchasePacket : OwnAllSubscriptionPassPacket
{
    CoinPacket Coin;

    TRELLIS_DESCRIBE_DERIVED(PassPurchasePacket, OwnAllSubscriptionPassPacket, Coin)
};

struct NovelTicketPacket
{
    std::string TicketId;
    ServerTicketType TicketType = ServerTicketType::None;
    int TicketCount = 0;
    int RemainCount = 0;
    int64_t NovelId = 0;
    std::string NovelTitle;
    DateTimeOffset CreatedAt;

    TRELLIS_DESCRIBE(NovelTicketPacket, TicketId, TicketType, TicketCount, RemainCount, NovelId, NovelTitle, CreatedAt)
};

struct NovelTicketsPacket
{
    int PageIdx = 0;
    List<NovelTicketPacket> Items;

    TRELLIS_DESCRIBE(NovelTicketsPacket, PageIdx, Items)
};

struct TicketUseHistoryPacket
{
    std::string HistoryId;
    ServerTicketType TicketType = ServerTicketType::None;
    std::string NovelTitle;
    int EpisodePart = 0;
    std::string EpisodeTitle;
    DateTimeOffset CreatedAt;

    TRELLIS_DESCRIBE(TicketUseHistoryPacket, HistoryId, TicketType, NovelTitle, EpisodePart, EpisodeTitle, CreatedAt)
};

struct TicketUseHistoriesPacket
{
    int PageIdx = 0;
    List<TicketUseHistoryPacket> Items;

    TRELLIS_DESCRIBE(TicketUseHistoriesPacket, PageIdx, Items)
};

struct SharedTicketHistoryPacket
{
    std::string HistoryId;
    ServerTicketType TicketType = ServerTicketType::None;
    int TicketCount = 0;
    DateTimeOffset CreatedAt;
    std::optional<DateTimeOffset> ExpiredAt;

    TRELLIS_DESCRIBE(SharedTicketHistoryPacket, HistoryId, TicketType, TicketCount, CreatedAt, ExpiredAt)
};

struct SharedTicketHistoriesPacket
{
    List<SharedTicketHistoryPacket> Items;
    int64_t LastIdx = 0;

    TRELLIS_DESCRIBE(SharedTicketHistoriesPacket, Items, LastIdx)
};

struct CoinHistoryPacket
{
    std::string HistoryId;
    CoinHistoryType HistoryType = CoinHistoryType::Buy;
    Plumvine::ItemType ItemType = ItemType::None;
    int64_t Coin = 0; // Negative when coins were spent.
    DateTimeOffset CreatedAt;
    std::optional<DateTimeOffset> ExpiredAt;
    std::optional<double> Price;
    std::optional<PriceUnitType> PriceUnit;
    std::optional<std::string> NovelTitle;
    std::optional<ServerTicketType> TicketType;
    std::optional<int> TicketCount;
    std::optional<int64_t> ItemId;

    TRELLIS_DESCRIBE(CoinHistoryPacket, HistoryId, HistoryType, ItemType, Coin, CreatedAt, ExpiredAt, Price, PriceUnit, NovelTitle,
        TicketType, TicketCount, ItemId)
};

struct CoinHistoriesPacket
{
    int PageIdx = 0;
    List<CoinHistoryPacket> Items;

    TRELLIS_DESCRIBE(CoinHistoriesPacket, PageIdx, Items)
};

struct CoinHistoryRequest
{
    std::optional<CoinHistoryType> HistoryType;
    int PageIdx = 0;

    TRELLIS_DESCRIBE(CoinHistoryRequest, HistoryType, PageIdx)
};

struct CoinPurchaseRequest
{
    int64_t ItemId = 0;

    TRELLIS_DESCRIBE(CoinPurchaseRequest, ItemId)
};

struct PassPurchaseRequest
{
    int64_t ItemId = 0;
    int Price = 0;
    int CatalogVersion = 0;

    TRELLIS_DESCRIBE(PassPurchaseRequest, ItemId, Price, CatalogVersion)
};

struct NovelTicketsRequest
{
    bool UsableTicketOnly = false;
    int PageIdx = 0;

    TRELLIS_DESCRIBE(NovelTicketsRequest, UsableTicketOnly, PageIdx)
};

struct SharedTicketHistoryRequest
{
    int64_t CursorIdx = 0;
    bool IsReturnNext = true;
    std::optional<Network::LicenseType> LicenseType;

    TRELLIS_DESCRIBE(SharedTicketHistoryRequest, CursorIdx, IsReturnNext, LicenseType)
};

struct TicketCatalogRequest
{
    int64_t NovelId = 0;
    std::optional<Network::LicenseType> LicenseType;

    TRELLIS_DESCRIBE(TicketCatalogRequest, NovelId, LicenseType)
};

struct PackageRequest
{
    int64_t ItemId = 0;
    int Count = 0;

    TRELLIS_DESCRIBE(PackageRequest, ItemId, Count)
};

struct SharedTicketPurchaseRequest
{
    int64_t CatalogVersion = 0;
    int TotalPrice = 0;
    List<PackageRequest> Packages;

    TRELLIS_DESCRIBE(SharedTicketPurchaseRequest, CatalogVersion, TotalPrice, Packages)
};

struct TicketPurchaseRequest : SharedTicketPurchaseRequest
{
    int64_t NovelId = 0;
    Network::LicenseType LicenseType = LicenseType::Unknown;

    TRELLIS_DESCRIBE_DERIVED(TicketPurchaseRequest, SharedTicketPurchaseRequest, NovelId, LicenseType)
};

}
