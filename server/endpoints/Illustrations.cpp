#include "foundation/settings/WorkshopLimits.h"
#include "server/Routes.h"
#include "server/rules/NovelPackets.h"
#include "server/rules/Novels.h"
#include "server/rules/Pictures.h"

#include <algorithm>

namespace Plumvine::Server
{

namespace
{

std::vector<Upload>::iterator Existing(Episode& episode, int64_t illustrationId)
{
    auto const found = std::ranges::find(episode.Illustrations, illustrationId, &Upload::Id);
    Require(found != episode.Illustrations.end(), ErrorCode::INVALID_ILLUST_ID);
    return found;
}

IllustPacket TakePicture(Call& call, Upload& illustration)
{
    Pictures::Replace(call, illustration.Picture, "illust");
    illustration.UpdatedAt = call.Now;
    return ToIllustPacket(call, illustration);
}

IllustsPacket GetAll(Call& call, EpisodeRequest const& request)
{
    auto const& episode = Novels::OwnEpisode(call, request.EpisodeId);
    return {episode.Id, episode.NovelId, IllustrationsOf(call, episode)};
}

IllustPacket Create(Call& call, UploadIllustRequest const& request)
{
    auto& episode = Novels::OwnEpisode(call, request.EpisodeId);
    Require(episode.NovelId == request.NovelId, ErrorCode::INVALID_NOVEL_ID);
    Require(std::ssize(episode.Illustrations) < Const::Workshop::Editor::MAX_UPLOADABLE_ILLUSTRATION_COUNT,
        ErrorCode::UPLOAD_ILLUST_COUNT_LIMIT);
    return TakePicture(call, episode.Illustrations.emplace_back(Upload{call.Store.NewId()}));
}

IllustPacket Update(Call& call, IllustRequest const& request)
{
    return TakePicture(call, *Existing(Novels::OwnEpisode(call, request.EpisodeId), request.IllustId));
}

void Delete(Call& call, IllustRequest const& request)
{
    auto& episode = Novels::OwnEpisode(call, request.EpisodeId);
    auto const illustration = Existing(episode, request.IllustId);
    call.Store.Pictures.erase(illustration->Picture);
    episode.Illustrations.erase(illustration);
}

}

void AddIllustrationRoutes(Routes& routes)
{
    routes.Add("GET /workshop/novel/episode/illusts", GetAll);
    routes.Add("POST /workshop/novel/episode/illust", Create);
    routes.Add("PATCH /workshop/novel/episode/illust", Update);
    routes.Add("DELETE /workshop/novel/episode/illust", Delete);
}

}
