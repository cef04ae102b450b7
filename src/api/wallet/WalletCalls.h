#pragma once

#include "api/ApiRequest.h"
#include "api/wallet/WalletPackets.h"
#include "engine/tasks/Task.h"

namespace Plumvine::Network::WebServiceHelper
{

Task<ApiResult<OwnAllSubscriptionPassPacket>> CallGetSubscriptionPassAPI();

}
