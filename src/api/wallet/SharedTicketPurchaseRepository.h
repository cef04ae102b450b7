#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/SharedTicketProducts.h"
#include "models/wallet/TicketProducts.h"

namespace Plumvine::Network
{

class ISharedTicketPurchaseRepository : public Object
{
public:
    virtual Task<Result<PurchaseReceipt<OwnSharedTicketsModel>>> Purchase(PurchaseSharedTicketProductModel purchase) = 0;
};

class NetworkSharedTicketPurchaseRepository final : public ISharedTicketPurchaseRepository
{
public:
    Task<Result<PurchaseReceipt<OwnSharedTicketsModel>>> Purchase(PurchaseSharedTicketProductModel purchase) override;
};

}
