#include "api/scripts/WorkshopEpisodeScriptRepository.h"

#include "api/Calls.h"
#include "api/CommonPackets.h"
#include "api/ToModels.h"
#include "api/workshop/WorkshopPacketConverter.h"

namespace Plumvine::Network
{

namespace
{

constexpr auto path = "/workshop/novel/episode/scripts";

}

Task<Result<WorkshopScripts>> NetworkWorkshopEpisodeScriptRepository::GetScripts(int64_t episodeId)
{
    return Fetch<WorkshopScriptsPacket>(Get(path, EpisodeRequest{episodeId}),
        [](auto const& reply)
        {
            return WorkshopScripts{
                reply.UpdatedAt.ToUnixTimeMilliseconds(), reply.CursorPosition, WorkshopPacketConverter::ToScriptChain(reply.Scripts)};
        });
}

Task<Result<List<ManagedEpisodeScriptModel>>> NetworkWorkshopEpisodeScriptRepository::UpdateScripts(
    int64_t episodeId, int64_t cursorPosition, List<ManagedEpisodeScriptModel> scripts)
{
    if (scripts.empty())
    {
        co_await Frame::Next();
        co_return Ok(scripts);
    }
    UpdateScriptsRequest const request{episodeId, cursorPosition, ToModels(scripts, WorkshopPacketConverter::ToUpdateScriptPacket)};
    co_return co_await Fetch<WorkshopScriptsPacket>(
        Patch(path, request), [](auto const& reply) { return WorkshopPacketConverter::ToScriptChain(reply.Scripts); });
}

}
