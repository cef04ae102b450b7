/*
 * Fetches the script of an episode for reading, with its lines in chain order and its
 * illustrations.
 */
#include "api/scripts/ContentEpisodeScriptRepository.h"

#include "api/Calls.h"
#include "api/CommonPackets.h"
#include "api/ToModels.h"
#include "api/workshop/WorkshopPacketConverter.h"

namespace Plumvine::Network
{

namespace
{

ContentEpisodeScripts ToModel(ContentScriptsPacket const& packet)
{
    // Script can be dereferenced unchecked because ToEpisodeScriptModel fills it for every line,
    // even one of an unknown kind.
    return {ToModels(WorkshopPacketConverter::ToScriptChain(packet.Scripts), [](auto const& line) { return *line.Script; }),
        ToModels(packet.Illusts, WorkshopPacketConverter::ToIllustrationModel)};
}

}

Task<Result<ContentEpisodeScripts>> NetworkContentEpisodeScriptRepository::GetContentEpisodeScripts(int64_t episodeId)
{
    return Fetch<ContentScriptsPacket>(Get("/content/novel/episode/scripts", EpisodeRequest{episodeId}), ToModel);
}

}
