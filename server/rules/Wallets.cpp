/*
 * Keeps the caller's tickets: shared ones are plain counters, those of a novel lie in lots. Free
 * tickets have no timer; Mine works out on each call which have come due, so the wallet must be
 * taken through it before free tickets are read or spent, as SharedTickets and SpendTicket do.
 * TicketsFor and Passes only read the wallet they are given.
 */
#include "server/rules/Wallets.h"

#include "core/SaturatingSum.h"

namespace Plumvine::Server::Wallets
{

namespace
{

using enum ServerTicketType;

// Null when none is left. The oldest lot goes first.
int* FindStock(Wallet& wallet, int64_t novelId, ServerTicketType type)
{
    auto const ifAny = [](int& count) { return count > 0 ? &count : nullptr; };
    // These three counters are shared by all novels, so novelId plays no part.
    switch (type)
    {
    case GeneralRefillRental: return ifAny(wallet.FreeTickets);
    case GeneralEventRental: return ifAny(wallet.EventTickets);
    case GeneralPaidPossess: return ifAny(wallet.PossessTickets);
    default: break;
    }
    for (auto& lot : wallet.Tickets)
    {
        if (lot.NovelId == novelId && lot.Type == type && lot.Remaining > 0)
            return &lot.Remaining;
    }
    return nullptr;
}

}

Wallet& Mine(Call& call)
{
    auto const& settings = call.Store.Settings;
    auto& wallet = call.Me().Wallet;
    while (wallet.FreeTickets < settings.MaxFreeRentalTicketCount && wallet.RefilledAt + settings.FreeRentalTicketRefillTime <= call.Now)
    {
        ++wallet.FreeTickets;
        // Moves on by one interval, not to now, so that waiting already done is kept: with 24
        // hours a ticket and 50 gone, an empty wallet gets two tickets, and 2 hours count towards
        // the third.
        wallet.RefilledAt = wallet.RefilledAt + settings.FreeRentalTicketRefillTime;
        wallet.SharedTicketHistory.push_back({.TicketType = GeneralRefillRental, .TicketCount = 1, .CreatedAt = wallet.RefilledAt});
    }

    // A full wallet saves no time up: the wait starts when a ticket is spent.
    if (wallet.FreeTickets >= settings.MaxFreeRentalTicketCount)
        wallet.RefilledAt = call.Now;
    return wallet;
}

OwnTicketsPacket TicketsFor(Wallet const& wallet, int64_t novelId)
{
    auto const count = [&](ServerTicketType type)
    {
        int sum = 0;
        for (auto const& lot : wallet.Tickets)
            sum = SaturatingSum(sum, lot.NovelId == novelId && lot.Type == type ? lot.Remaining : 0);
        return sum;
    };
    return {count(PaidRental), count(RefillRental), count(PresentRental), count(EventRental), count(PaidPossess), count(RefillPossess),
        count(PresentPossess)};
}

OwnSharedTicketsPacket SharedTickets(Call& call)
{
    auto const& wallet = Mine(call);
    OwnSharedTicketsPacket packet{wallet.FreeTickets, wallet.EventTickets, wallet.PossessTickets};
    // Mine has added all that was due, so this time lies ahead. A full wallet gets none.
    if (wallet.FreeTickets < call.Store.Settings.MaxFreeRentalTicketCount)
        packet.NextRentalTicketRefilledAt = wallet.RefilledAt + call.Store.Settings.FreeRentalTicketRefillTime;
    return packet;
}

OwnAllSubscriptionPassPacket Passes(Wallet const& wallet)
{
    return {{wallet.PremiumPassExpiredAt}, {wallet.AdFreePassExpiredAt}};
}

void SpendTicket(Call& call, Episode const& episode, std::initializer_list<ServerTicketType> types)
{
    // This matters for a full wallet too: it sets RefilledAt to now, so a free ticket spent takes
    // a whole interval to come back.
    auto& wallet = Mine(call);
    for (auto const type : types)
    {
        if (auto* const stock = FindStock(wallet, episode.NovelId, type))
        {
            // An emptied lot stays in the list; FindStock passes over it.
            --*stock;
            wallet.TicketUses.push_back({"", type, call.Store.Novels.at(episode.NovelId).Title, episode.Part, episode.Title, call.Now});
            return;
        }
    }
    throw Refusal(ErrorCode::NOT_ENOUGH_NOVEL_TICKET);
}

}
