#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/SharedTicketProducts.h"

namespace Plumvine::Network
{

class NetworkSharedTicketProductCatalogRepository final : public Object
{
public:
    Task<Result<SharedTicketProductCatalogModel>> GetSharedTicketProductCatalog();
};

}
