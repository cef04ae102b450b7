#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/SharedTicketProducts.h"

namespace Plumvine::Network
{

class ISharedTicketProductCatalogRepository : public Object
{
public:
    virtual Task<Result<SharedTicketProductCatalogModel>> GetSharedTicketProductCatalog() = 0;
};

class NetworkSharedTicketProductCatalogRepository final : public ISharedTicketProductCatalogRepository
{
public:
    Task<Result<SharedTicketProductCatalogModel>> GetSharedTicketProductCatalog() override;
};

}
