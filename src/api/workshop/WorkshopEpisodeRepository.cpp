#include "api/workshop/WorkshopEpisodeRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/novels/EpisodePacketMapper.h"
#include "api/workshop/WorkshopPacketConverter.h"
#include "api/workshop/WorkshopPackets.h"

namespace Plumvine::Network
{

namespace
{

constexpr auto path = "/workshop/novel/episode";

Shared<WorkshopEpisodeModel> ToModel(EpisodePacket const& packet)
{
    return EpisodePacketMapper::ToWorkshopModel(packet);
}

WorkshopEpisodesModel ToPage(WorkshopEpisodesPacket const& packet)
{
    return {ToModels(packet.Episodes, ToModel), std::make_shared<std::vector<int>>(packet.AvailableParts.Items()), packet.TotalEpisodeCount,
        packet.StartIdx, packet.LastIdx, packet.HasNext};
}

}

Task<Result<WorkshopEpisodesModel>> NetworkWorkshopEpisodeRepository::GetEpisodes(int64_t novelId, int64_t cursorIndex, int count)
{
    EpisodePageRequest const request{{.CursorIdx = cursorIndex, .Count = count}, novelId, false};
    return Fetch<WorkshopEpisodesPacket>(Get("/workshop/novel/episodes/v2", request), ToPage);
}

Task<Result<Shared<WorkshopEpisodeModel>>> NetworkWorkshopEpisodeRepository::GetEpisode(int64_t episodeId)
{
    return Fetch<EpisodePacket>(Get(path, EpisodeRequest{episodeId}), ToModel);
}

Task<Result<CreatedEpisode>> NetworkWorkshopEpisodeRepository::CreateEpisode(
    int64_t novelId, int part, int titleTransitionId, List<ManagedEpisodeScriptModel> scripts)
{
    CreateEpisodeRequest const request{novelId, part, titleTransitionId, ToModels(scripts, WorkshopPacketConverter::ToCreateScriptPacket)};
    return Fetch<CreatedEpisodePacket>(Post(path, request),
        [](auto const& reply) { return CreatedEpisode{ToModel(reply.Episode), WorkshopPacketConverter::ToScriptChain(reply.Scripts)}; });
}

Task<Result<Shared<WorkshopEpisodeModel>, ErrorCode>> NetworkWorkshopEpisodeRepository::UpdateEpisode(
    int64_t episodeId, std::optional<int> titleId, std::string title, std::optional<bool> isOpen, std::optional<int> part)
{
    UpdateEpisodeRequest request{episodeId};
    if (titleId || (!isOpen && !part))
        request = {episodeId, std::move(title), titleId};
    else if (isOpen)
        request.IsOpen = isOpen;
    else
        request.Part = part;
    return Fetch<EpisodePacket, ErrorCode>(Patch(path, request), ToModel);
}

Task<Result<Unit>> NetworkWorkshopEpisodeRepository::DeleteEpisode(int64_t episodeId)
{
    return Send(Delete(path, EpisodeRequest{episodeId}));
}

}
