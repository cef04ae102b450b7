/*
 * Sells coins, and passes and tickets for those coins. A purchase with coins compares the client's
 * catalog version and price with the shop's, checks the remaining conditions, and only then calls
 * Pay, which takes the coins and writes the history row. What was bought is added after Pay, so a
 * refused purchase leaves the wallet as it was. BuyCoins is the exception: it adds coins without
 * Pay.
 */
#include "server/Routes.h"
#include "server/rules/Novels.h"
#include "server/rules/Wallets.h"

#include <algorithm>
#include <cmath>

namespace Plumvine::Server
{

namespace
{

using Items = std::vector<ItemPacket>;

constexpr int maxTicketsAtOnce = 99'999;

// Returns copies, so PacksOf can overwrite the prices without touching the shop.
Items ItemsOf(Call const& call, std::initializer_list<ItemType> types)
{
    auto items = call.Store.Shop.Items;
    std::erase_if(items, [&](ItemPacket const& item) { return std::ranges::count(types, item.ItemType) == 0; });
    return items;
}

// The id is sought only in the list handed in, so the id of a pass in a coin purchase is refused
// like an unknown one.
ItemPacket Pick(Items const& items, int64_t itemId)
{
    auto const item = std::ranges::find(items, itemId, &ItemPacket::ItemId);
    Require(item != items.end());
    return *item;
}

struct Order
{
    int TicketCount = 0;
    int64_t Price = 0;
};

void RequireAsOffered(Call const& call, int64_t catalogVersion, bool isPriceRight = true)
{
    Require(catalogVersion == call.Store.Shop.CatalogVersion && isPriceRight, ErrorCode::NOT_MATCHED_TICKET_PRICE);
}

// Three packs of 10 at 1000 and two of 1 at 110 give 32 tickets for 3220, and TotalPrice has to be
// just that.
Order AddUp(Call const& call, SharedTicketPurchaseRequest const& request, Items const& packs)
{
    RequireAsOffered(call, request.CatalogVersion);
    Order order;
    for (auto const& package : request.Packages)
    {
        auto const pack = Pick(packs, package.ItemId);
        // The product is taken in 64 bits, since a large Count could overflow an int before the
        // comparison. Once it passes, the int sum in the next line fits.
        Require(package.Count >= 0 && order.TicketCount + int64_t{pack.Count} * package.Count <= maxTicketsAtOnce);
        order.TicketCount += pack.Count * package.Count;
        order.Price += std::llround(pack.Price) * package.Count;
    }
    // Refuses an empty list and one whose counts are all 0.
    Require(order.TicketCount > 0);
    RequireAsOffered(call, request.CatalogVersion, order.Price == request.TotalPrice);
    return order;
}

void RequireRoomFor(Order const& order, int ownedCount)
{
    // Subtracted from the limit, since ownedCount + TicketCount could itself overflow.
    Require(ownedCount <= std::numeric_limits<int>::max() - order.TicketCount);
}

// The caller fills in what was bought, and the rest of the row is set here, with Coin negative for
// spending. Nothing is changed when the coins don't suffice. Callers put their own checks before
// this call, as it doesn't undo a payment.
Wallet& Pay(Call& call, int64_t price, CoinHistoryPacket row)
{
    auto& wallet = Wallets::Mine(call);
    Require(wallet.Coins >= price, ErrorCode::NOT_ENOUGH_COIN);
    wallet.Coins -= price;
    row.HistoryType = CoinHistoryType::Used;
    row.Coin = -price;
    row.CreatedAt = call.Now;
    wallet.CoinHistory.push_back(std::move(row));
    return wallet;
}

CoinProductsPacket GetCoinProducts(Call& call)
{
    return {{call.Me().Wallet.Coins}, ItemsOf(call, {ItemType::PaidCoin})};
}

// Nothing is charged: price and unit only go into the history, where Coin is positive.
CoinPurchasePacket BuyCoins(Call& call, CoinPurchaseRequest const& request)
{
    auto const item = Pick(ItemsOf(call, {ItemType::PaidCoin}), request.ItemId);
    auto& wallet = call.Me().Wallet;
    wallet.Coins += item.Count;
    wallet.CoinHistory.push_back({
        .HistoryType = CoinHistoryType::Buy,
        .ItemType = item.ItemType,
        .Coin = item.Count,
        .CreatedAt = call.Now,
        .Price = item.Price,
        .PriceUnit = item.PriceUnit,
    });
    return {{wallet.Coins}};
}

ItemCatalogPacket GetPasses(Call& call)
{
    return {call.Store.Shop.CatalogVersion, ItemsOf(call, {ItemType::PremiumPass, ItemType::AdFreePass, ItemType::TogetherPass})};
}

PassPurchasePacket BuyPass(Call& call, PassPurchaseRequest const& request)
{
    // Comes before Pick, so a client with an old catalog learns that, even if the item is gone.
    RequireAsOffered(call, request.CatalogVersion);
    auto const item = Pick(GetPasses(call).Products, request.ItemId);
    RequireAsOffered(call, request.CatalogVersion, std::llround(item.Price) == request.Price);

    auto& wallet = Pay(call, request.Price, {.ItemType = item.ItemType, .ItemId = item.ItemId});
    // A running pass is lengthened and an ended one starts now: with 3 days left, 30 more end in
    // 33 days, otherwise in 30.
    auto const extend = [&](DateTimeOffset& end) { end = std::max(end, call.Now) + TimeSpan::FromDays(item.Count); };
    // A TogetherPass meets both conditions and extends both ends; each of the other two meets one.
    if (item.ItemType != ItemType::AdFreePass)
        extend(wallet.PremiumPassExpiredAt);
    if (item.ItemType != ItemType::PremiumPass)
        extend(wallet.AdFreePassExpiredAt);
    return {Wallets::Passes(wallet), {wallet.Coins}};
}

Items PacksOf(Call const& call, Novel const& novel, LicenseType use)
{
    auto const isRental = use == LicenseType::Rental;
    auto packs = ItemsOf(call, {isRental ? ItemType::RentalTicket : ItemType::PossessTicket});
    // The shop's own price is replaced by the novel's price per ticket: 10 tickets at 200 cost
    // 2000.
    for (auto& pack : packs)
        pack.Price = static_cast<double>(pack.Count) * (isRental ? novel.Setting.RentalPrice : novel.Setting.PossessPrice);
    return packs;
}

TicketCatalogPacket GetTicketPacks(Call& call, TicketCatalogRequest const& request)
{
    auto const& novel = Novels::Readable(call, request.NovelId);
    // Without a LicenseType, value_or makes the comparison true for both uses, so both lists are
    // filled; with one, the other list stays empty.
    auto const packs = [&](LicenseType use) { return request.LicenseType.value_or(use) == use ? PacksOf(call, novel, use) : Items(); };
    return {call.Store.Shop.CatalogVersion, packs(LicenseType::Rental), packs(LicenseType::Possess)};
}

TicketPurchasePacket BuyTickets(Call& call, TicketPurchaseRequest const& request)
{
    auto const isRental = request.LicenseType == LicenseType::Rental;
    Require(isRental || request.LicenseType == LicenseType::Possess, ErrorCode::UNKNOWN_LICENSE_TYPE);
    auto const& novel = Novels::Readable(call, request.NovelId);
    auto const order = AddUp(call, request, PacksOf(call, novel, request.LicenseType));
    Require(novel.UserId != call.Caller.UserId, ErrorCode::TRY_BUY_OWN_NOVEL_TICKET);
    Require(!isRental || novel.Setting.IsAllowRental, ErrorCode::NOT_ALLOWED_RENTAL_NOVEL);
    Require(isRental || novel.Setting.IsAllowPossess, ErrorCode::NOT_ALLOWED_POSSESS_NOVEL);
    auto const owned = Wallets::TicketsFor(call.Me().Wallet, novel.Id);
    RequireRoomFor(order, isRental ? owned.PaidRental : owned.PaidPossess);

    auto const type = isRental ? ServerTicketType::PaidRental : ServerTicketType::PaidPossess;
    auto& wallet = Pay(call, order.Price,
        {
            .ItemType = isRental ? ItemType::RentalTicket : ItemType::PossessTicket,
            .NovelTitle = novel.Title,
            .TicketType = type,
            .TicketCount = order.TicketCount,
        });
    wallet.Tickets.push_back({novel.Id, type, order.TicketCount, order.TicketCount, call.Now});
    return {CoinPacket{wallet.Coins}, Wallets::TicketsFor(wallet, novel.Id)};
}

TicketCatalogPacket GetSharedTicketPacks(Call& call)
{
    return {.CatalogVersion = call.Store.Shop.CatalogVersion, .Possess = ItemsOf(call, {ItemType::GeneralPossessTicket})};
}

SharedTicketPurchasePacket BuySharedTickets(Call& call, SharedTicketPurchaseRequest const& request)
{
    constexpr auto type = ServerTicketType::GeneralPaidPossess;
    auto const order = AddUp(call, request, ItemsOf(call, {ItemType::GeneralPossessTicket}));
    RequireRoomFor(order, call.Me().Wallet.PossessTickets);
    auto& wallet
        = Pay(call, order.Price, {.ItemType = ItemType::GeneralPossessTicket, .TicketType = type, .TicketCount = order.TicketCount});
    // Shared tickets are a plain counter with a history of their own, while tickets for one novel
    // are entries in wallet.Tickets.
    wallet.PossessTickets += order.TicketCount;
    wallet.SharedTicketHistory.push_back({.TicketType = type, .TicketCount = order.TicketCount, .CreatedAt = call.Now});
    return {CoinPacket{wallet.Coins}, Wallets::SharedTickets(call)};
}

}

void AddShopRoutes(Routes& routes)
{
    routes.Add("GET /payment/shop/list", GetCoinProducts);
    routes.Add("POST /payment/shop/purchase", BuyCoins);
    routes.Add("GET /content/catalog/pass", GetPasses);
    routes.Add("POST /content/pass", BuyPass);
    routes.Add("GET /content/novel/ticket/catalog", GetTicketPacks);
    routes.Add("POST /content/novel/tickets", BuyTickets);
    routes.Add("GET /content/novel/ticket/catalog/general", GetSharedTicketPacks);
    routes.Add("POST /content/novel/tickets/general", BuySharedTickets);
}

}
