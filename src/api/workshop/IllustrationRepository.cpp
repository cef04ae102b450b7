#include "api/workshop/IllustrationRepository.h"

#include "api/Calls.h"
#include "api/CommonPackets.h"
#include "api/ToModels.h"
#include "api/workshop/WorkshopPacketConverter.h"

namespace Plumvine::Network
{

namespace
{

constexpr auto path = "/workshop/novel/episode/illust";

template<class TError = Unit>
Task<Result<IllustrationModel, TError>> SendPicture(ApiRequest call, std::shared_ptr<Texture> const& texture)
{
    if (!IsAlive(texture))
        return Refuse<IllustrationModel>(Reduce<TError>({ErrorCode::INVALID_PARAM}));
    return Fetch<IllustPacket, TError>(WithPicture(std::move(call), "illust", texture), WorkshopPacketConverter::ToIllustrationModel);
}

}

Task<Result<IllustrationsModel>> NetworkIllustrationRepository::FindByEpisodeId(int64_t episodeId)
{
    return Fetch<IllustsPacket>(Get("/workshop/novel/episode/illusts", EpisodeRequest{episodeId}),
        [](auto const& reply)
        {
            return IllustrationsModel{
                reply.EpisodeId, reply.NovelId, ToModels(reply.Illusts, WorkshopPacketConverter::ToIllustrationModel)};
        });
}

Task<Result<IllustrationModel, ErrorCode>> NetworkIllustrationRepository::Upload(
    int64_t novelId, int64_t episodeId, std::shared_ptr<Texture> texture)
{
    return SendPicture<ErrorCode>(Post(path, UploadIllustRequest{novelId, episodeId}), texture);
}

Task<Result<IllustrationModel>> NetworkIllustrationRepository::Update(int64_t episodeId, int64_t illustId, std::shared_ptr<Texture> texture)
{
    return SendPicture(Patch(path, IllustRequest{episodeId, illustId}), texture);
}

Task<Result<Unit>> NetworkIllustrationRepository::Delete(int64_t episodeId, int64_t illustId)
{
    return Send(Network::Delete(path, IllustRequest{episodeId, illustId}));
}

}
