#include "api/wallet/CoinHistoryRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/wallet/WalletPacketMapper.h"

namespace Plumvine::Network
{

namespace
{

std::optional<CoinHistoryType> ToHistoryType(CoinHistoryCategory category)
{
    switch (category)
    {
    case CoinHistoryCategory::PaidCharge: return CoinHistoryType::Buy;
    case CoinHistoryCategory::FreeCharge: return CoinHistoryType::Event;
    case CoinHistoryCategory::Use: return CoinHistoryType::Used;
    default: return std::nullopt;
    }
}

}

Task<Result<CoinHistoriesModel>> NetworkCoinHistoryRepository::GetCoinHistories(CoinHistoryCategory category, int pageIndex)
{
    return Fetch<CoinHistoriesPacket>(Get("/user/coin/history", CoinHistoryRequest{ToHistoryType(category), pageIndex}),
        [](auto const& reply)
        {
            return CoinHistoriesModel{
                ToSharedModels(reply.Items, WalletPacketMapper::ToCoinHistoryModel), reply.PageIdx, !reply.Items.empty()};
        });
}

}
