/*
 * Answers a reader's questions about coins, passes, tickets and their histories. The list handlers
 * share one path: copy the rows, number them and turn them round, drop those that the request
 * filters out, then cut a page. Numbering must come before filtering, or a row's id would change
 * with the filter.
 */
#include "server/Routes.h"
#include "server/rules/Novels.h"
#include "server/rules/Paging.h"
#include "server/rules/Wallets.h"

#include <algorithm>

namespace Plumvine::Server
{

namespace
{

// Ids are places in the stored order, counted from 1, so three rows come back as 3, 2, 1. This
// relies on new rows being added at the end. The rows are a copy, so the wallet's own stay
// unnumbered.
template<class Packet>
std::vector<Packet> NewestFirst(std::vector<Packet> rows, std::string Packet::* id)
{
    for (size_t number = 1; auto& row : rows)
        row.*id = std::to_string(number++);
    std::ranges::reverse(rows);
    return rows;
}

CoinHistoriesPacket GetCoinHistory(Call& call, CoinHistoryRequest const& request)
{
    auto rows = NewestFirst(call.Me().Wallet.CoinHistory, &CoinHistoryPacket::HistoryId);
    // Without a HistoryType every row stays. The page is cut from what is left, so its bounds
    // follow the filtered count.
    std::erase_if(rows, [&](auto const& row) { return request.HistoryType && row.HistoryType != *request.HistoryType; });
    return {request.PageIdx, Page::Numbered(request.PageIdx, rows.size()).Of(rows)};
}

OwnTicketsPacket CountTickets(Call& call, NovelRequest const& request)
{
    return Wallets::TicketsFor(call.Me().Wallet, Novels::Existing(call, request.NovelId).Id);
}

NovelTicketsPacket GetTickets(Call& call, NovelTicketsRequest const& request)
{
    std::vector<NovelTicketPacket> rows;
    // The empty id is filled in by NewestFirst. The lookup with at throws for a missing novel, so
    // a lot's novel must remain in the store.
    for (auto const& lot : call.Me().Wallet.Tickets)
        rows.push_back({"", lot.Type, lot.Count, lot.Remaining, lot.NovelId, call.Store.Novels.at(lot.NovelId).Title, lot.CreatedAt});
    rows = NewestFirst(std::move(rows), &NovelTicketPacket::TicketId);
    std::erase_if(rows, [&](auto const& row) { return request.UsableTicketOnly && row.RemainCount < 1; });
    return {request.PageIdx, Page::Numbered(request.PageIdx, rows.size()).Of(rows)};
}

TicketUseHistoriesPacket GetTicketUses(Call& call, NumberedPageRequest const& request)
{
    auto const rows = NewestFirst(call.Me().Wallet.TicketUses, &TicketUseHistoryPacket::HistoryId);
    return {request.PageIdx, Page::Numbered(request.PageIdx, rows.size()).Of(rows)};
}

SharedTicketHistoriesPacket GetSharedTicketHistory(Call& call, SharedTicketHistoryRequest const& request)
{
    // The stored row has no license type, so it is derived from the ticket: GeneralPaidPossess
    // means possession, and anything else counts as a rental.
    auto const useOf = [](auto const& row)
    { return row.TicketType == ServerTicketType::GeneralPaidPossess ? LicenseType::Possess : LicenseType::Rental; };
    auto rows = NewestFirst(Wallets::Mine(call).SharedTicketHistory, &SharedTicketHistoryPacket::HistoryId);
    std::erase_if(rows, [&](auto const& row) { return request.LicenseType && useOf(row) != *request.LicenseType; });
    // This list goes by cursor, unlike the others here, but takes its page size from the numbered
    // ones.
    auto const page = Page::At({.CursorIdx = request.CursorIdx, .Count = numberedPageSize}, rows.size());
    return {page.Of(rows), page.Last};
}

}

void AddWalletRoutes(Routes& routes)
{
    routes.Add("GET /user/coin", [](Call& call) { return CoinPacket{call.Me().Wallet.Coins}; });
    routes.Add("GET /user/coin/history", GetCoinHistory);
    routes.Add("GET /user/pass", [](Call& call) { return Wallets::Passes(call.Me().Wallet); });
    routes.Add("GET /user/ticket/count", CountTickets);
    routes.Add("GET /user/tickets", GetTickets);
    routes.Add("GET /user/ticket/history", GetTicketUses);
    routes.Add("GET /user/tickets/general", Wallets::SharedTickets);
    routes.Add("GET /user/ticket/history/general", GetSharedTicketHistory);
}

}
