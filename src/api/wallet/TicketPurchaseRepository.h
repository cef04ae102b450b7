#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/wallet/OwnTicketsModel.h"
#include "models/wallet/TicketProducts.h"

namespace Plumvine::Network
{

class NetworkTicketPurchaseRepository final : public Object
{
public:
    Task<Result<PurchaseReceipt<OwnTicketsModel>, ErrorCode>> Purchase(PurchaseTicketModel purchase);
};

}
