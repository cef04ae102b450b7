#include "server/Routes.h"
#include "server/rules/Novels.h"

#include <algorithm>

namespace Plumvine::Server
{

namespace
{

FavoriteNovelPacket* FindFavorite(Call& call, int64_t novelId)
{
    auto& favorites = call.Me().Favorites;
    auto const found = std::ranges::find(favorites, novelId, &FavoriteNovelPacket::NovelId);
    return found == favorites.end() ? nullptr : &*found;
}

FavoriteNovelsPacket GetAll(Call& call)
{
    return {call.Me().Favorites};
}

// Every novel page asks, so "none" is the id 0: a code would open the error dialog.
FavoriteNovelPacket Get(Call& call, NovelRequest const& request)
{
    auto const* const favorite = FindFavorite(call, request.NovelId);
    return favorite ? *favorite : FavoriteNovelPacket();
}

FavoriteNovelPacket Create(Call& call, NovelRequest const& request)
{
    if (!FindFavorite(call, Novels::Readable(call, request.NovelId).Id))
        call.Me().Favorites.push_back({request.NovelId, true});
    return Get(call, request);
}

FavoriteNovelPacket Update(Call& call, FavoriteNovelPacket const& request)
{
    auto* const favorite = FindFavorite(call, request.NovelId);
    Require(favorite, ErrorCode::INVALID_NOVEL_ID);
    return *favorite = request;
}

void Delete(Call& call, NovelRequest const& request)
{
    std::erase_if(call.Me().Favorites, [&](auto const& favorite) { return favorite.NovelId == request.NovelId; });
}

}

void AddFavoriteRoutes(Routes& routes)
{
    routes.Add("GET /content/novel/favorites", GetAll);
    routes.Add("GET /content/novel/favorite", Get);
    routes.Add("POST /content/novel/favorite", Create);
    routes.Add("PATCH /content/novel/favorite", Update);
    routes.Add("DELETE /content/novel/favorite", Delete);
}

}
