#pragma once

#include "server/Call.h"

#include <initializer_list>

namespace Plumvine::Server::Wallets
{

// The caller's, with the free tickets that have become due.
Wallet& Mine(Call&);

OwnTicketsPacket TicketsFor(Wallet const&, int64_t novelId);
OwnSharedTicketsPacket SharedTickets(Call&);
OwnAllSubscriptionPassPacket Passes(Wallet const&);

// Takes one ticket of the first of the types that the caller has, and notes its use. Refuses when there is none.
void SpendTicket(Call&, Episode const&, std::initializer_list<ServerTicketType> types);

}
