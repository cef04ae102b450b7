#include "api/wallet/CoinRepository.h"

#include "api/Calls.h"

namespace Plumvine::Network
{

Task<Result<CoinPacket, ErrorCode>> NetworkCoinRepository::Fetch()
{
    return Network::Fetch<CoinPacket, ErrorCode>(Get("/user/coin"));
}

}
