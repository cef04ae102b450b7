/*
 * Declares the purchase of a shared ticket product as an interface with its network
 * implementation, so that callers can depend on the interface alone.
 */
#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/SharedTicketProducts.h"

namespace Plumvine::Network
{

class ISharedTicketPurchaseRepository : public Object
{
public:
    virtual Task<Result<Unit>> Purchase(PurchaseSharedTicketProductModel purchase) = 0;
};

class NetworkSharedTicketPurchaseRepository final : public ISharedTicketPurchaseRepository
{
public:
    Task<Result<Unit>> Purchase(PurchaseSharedTicketProductModel purchase) override;
};

}
