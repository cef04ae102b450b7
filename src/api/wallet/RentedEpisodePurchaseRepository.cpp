#include "api/wallet/RentedEpisodePurchaseRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/novels/EpisodePacketMapper.h"
#include "api/novels/NovelPacketMapper.h"
#include "engine/tasks/Combinators.h"

namespace Plumvine::Network
{

namespace
{

constexpr auto path = "/content/novel/episodes/rented";

RentedEpisodesModel ToPage(CoverSource const& cover, RentedEpisodesPacket const& packet)
{
    auto const toModel = [&](EpisodePacket const& episode) { return EpisodePacketMapper::ToRentedModel(episode, cover); };
    return {ToSharedModels(packet.Episodes, toModel), packet.PageIdx, !packet.Episodes.empty()};
}

}

Task<Result<int>> NetworkRentedEpisodePurchaseRepository::GetRentedEpisodeCount(int64_t novelId)
{
    return Fetch<RentedEpisodesPacket>(
        Get(path, RentedEpisodesRequest{novelId, 0, true}), [](auto const& reply) { return reply.RentedEpisodeCount; });
}

Task<Result<RentedEpisodesModel>> NetworkRentedEpisodePurchaseRepository::GetRentedEpisodes(
    int64_t novelId, EpisodeSortingOrder order, int pageIndex)
{
    RentedEpisodesRequest const request{novelId, pageIndex, order == EpisodeSortingOrder::ByOldestEpisodeNumber};
    auto const [cover, page]
        = co_await WhenAll(Fetch<NovelPacket>(Get("/content/novel/record", NovelRequest{novelId}), NovelPacketMapper::ToCoverSource),
            Fetch<RentedEpisodesPacket>(Get(path, request)));
    if (!page.IsOk())
        co_return Error();
    co_return Ok(ToPage(cover.IsOk() ? cover.Value() : CoverSource::EMPTY(), page.Value()));
}

}
