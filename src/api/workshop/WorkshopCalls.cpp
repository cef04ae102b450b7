#include "api/workshop/WorkshopCalls.h"

#include "api/Calls.h"
#include "api/workshop/CharacterPackets.h"
#include "api/workshop/WorkshopPackets.h"

namespace Plumvine::Network::WebServiceHelper
{

Task<ApiResult<CoverPacketArray>> CallGetNovelCoversAPI(int64_t novelId)
{
    return Fetch<CoverPacketArray, ApiError>(Get("/workshop/novel/covers", NovelRequest{novelId}));
}

Task<ApiResult<CoverPacket>> CallUpdateNovelCoverAPI(int64_t novelId, int64_t coverId, std::shared_ptr<Texture> const& texture)
{
    auto call = WithPicture(
        Patch("/workshop/novel/cover", CoverRequest{novelId, coverId}, Handling(ErrorCode::INVALID_NOVEL_COVER_ID)), "cover", texture);
    return call.Attachment ? Fetch<CoverPacket, ApiError>(std::move(call)) : Task<ApiResult<CoverPacket>>::Cancelled();
}

Task<ApiResult<>> CallDeleteNovelCoverAPI(int64_t novelId, int64_t coverId)
{
    return Send<ApiError>(Delete("/workshop/novel/cover", CoverRequest{novelId, coverId}));
}

Task<ApiResult<List<int64_t>>> CallGetCharacterEpisodeIdsAPI(int64_t characterId)
{
    return Fetch<EpisodeIdsPacket, ApiError>(
        Get("/workshop/character/episode/ids", CharacterRequest{characterId}), [](auto const& reply) { return reply.EpisodeIds; });
}

}
