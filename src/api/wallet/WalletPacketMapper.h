#pragma once

#include "api/wallet/WalletPackets.h"
#include "models/wallet/CoinHistoryModel.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/OwnTicketsModel.h"
#include "models/wallet/TicketHistories.h"
#include "models/wallet/TicketProducts.h"

#include <optional>

namespace Plumvine::Network
{

namespace WalletPacketMapper
{

// Each gives None for the tickets of the other.
TicketType ToTicketType(ServerTicketType);
SharedTicketType ToSharedTicketType(ServerTicketType);

// Nothing for None.
std::optional<LicenseType> ToLicenseType(TicketCategory);

OwnTicketsModel ToOwnTicketsModel(OwnTicketsPacket const&);
OwnSharedTicketsModel ToOwnSharedTicketsModel(OwnSharedTicketsPacket const&);
PurchaseReceipt<OwnTicketsModel> ToReceipt(TicketPurchasePacket const&);
PurchaseReceipt<OwnSharedTicketsModel> ToReceipt(SharedTicketPurchasePacket const&);
CoinHistoryModel ToCoinHistoryModel(CoinHistoryPacket const&);
TicketHistoryModel ToTicketHistoryModel(NovelTicketPacket const&);
TicketUseHistoryModel ToTicketUseHistoryModel(TicketUseHistoryPacket const&);
SharedTicketHistoryModel ToSharedTicketHistoryModel(SharedTicketHistoryPacket const&);

// Packets have wider numbers than models; what does not fit stops at the limit.
int Narrow(double);

}

}
