#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketProducts.h"

#include <cstdint>

namespace Plumvine::Network
{

class ITicketCatalogRepository : public Object
{
public:
    // None asks for both kinds of pack.
    virtual Task<Result<TicketItemCatalogModel>> GetTicketItemCatalog(int64_t novelId, TicketProductType productType) = 0;
};

class NetworkTicketCatalogRepository final : public ITicketCatalogRepository
{
public:
    Task<Result<TicketItemCatalogModel>> GetTicketItemCatalog(int64_t novelId, TicketProductType productType) override;
};

}
