#pragma once

#include "api/account/AccountPackets.h"
#include "models/account/AccountModel.h"
#include "models/account/AdjustStatementModel.h"

namespace Plumvine::Network
{

namespace AccountPacketMapper
{
AccountModel ToAccountModel(AccountPacket const&);
}

namespace PointBillPacketMapper
{
AdjustStatementModel ToModel(PointBillPacket const&);
}

}
