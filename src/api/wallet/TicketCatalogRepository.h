#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/TicketProducts.h"

#include <cstdint>

namespace Plumvine::Network
{

class NetworkTicketCatalogRepository final : public Object
{
public:
    // None asks for both kinds of pack.
    Task<Result<TicketItemCatalogModel>> GetTicketItemCatalog(int64_t novelId, TicketProductType productType);
};

}
