#include "api/wallet/WalletCalls.h"

#include "api/Calls.h"

namespace Plumvine::Network::WebServiceHelper
{

Task<ApiResult<OwnAllSubscriptionPassPacket>> CallGetSubscriptionPassAPI()
{
    return Fetch<OwnAllSubscriptionPassPacket, ApiError>(Get("/user/pass"));
}

}
