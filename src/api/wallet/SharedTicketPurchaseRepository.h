#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/SharedTicketProducts.h"
#include "models/wallet/TicketProducts.h"

namespace Plumvine::Network
{

class NetworkSharedTicketPurchaseRepository final : public Object
{
public:
    Task<Result<PurchaseReceipt<OwnSharedTicketsModel>, ErrorCode>> Purchase(PurchaseSharedTicketProductModel purchase);
};

}
