#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/OwnTicketsModel.h"
#include "models/wallet/TicketProducts.h"

namespace Plumvine::Network
{

class ITicketPurchaseRepository : public Object
{
public:
    virtual Task<Result<PurchaseReceipt<OwnTicketsModel>>> Purchase(PurchaseTicketModel purchase) = 0;
};

class NetworkTicketPurchaseRepository final : public ITicketPurchaseRepository
{
public:
    Task<Result<PurchaseReceipt<OwnTicketsModel>>> Purchase(PurchaseTicketModel purchase) override;
};

}
