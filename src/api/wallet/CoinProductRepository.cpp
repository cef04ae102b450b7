#include "api/wallet/CoinProductRepository.h"

#include "api/Calls.h"

namespace Plumvine::Network
{

Task<Result<CoinProductsPacket, ErrorCode>> NetworkCoinProductRepository::Fetch()
{
    return Network::Fetch<CoinProductsPacket, ErrorCode>(Get("/payment/shop/list"));
}

Task<Result<int64_t, ErrorCode>> NetworkCoinProductRepository::Purchase(int64_t itemId)
{
    return Network::Fetch<CoinPurchasePacket, ErrorCode>(
        Post("/payment/shop/purchase", CoinPurchaseRequest{itemId},
            std::apply([](auto... codes) { return Handling(codes...); }, handledCoinPurchaseErrors)),
        [](CoinPurchasePacket reply) { return reply.Coin.CoinCount; });
}

}
