/*
 * Reads, creates, changes and deletes favourite records on the server. Reading the whole list has
 * its own path; the calls for a single novel share one path and differ by HTTP method. Failures
 * come back as an ErrorCode.
 */
#include "api/novels/FavoriteNovelRepository.h"

#include "api/Calls.h"
#include "api/novels/NovelPackets.h"

namespace Plumvine::Network
{

namespace
{

constexpr auto path = "/content/novel/favorite";

}

Task<Result<List<FavoriteNovelPacket>, ErrorCode>> NetworkFavoriteNovelRepository::FindAll()
{
    return Fetch<FavoriteNovelsPacket, ErrorCode>(Get("/content/novel/favorites"), [](auto const& reply) { return reply.Favorites; });
}

Task<Result<FavoriteNovelPacket, ErrorCode>> NetworkFavoriteNovelRepository::FindByNovelId(int64_t novelId)
{
    // A successful reply can still hold no favourite: NovelId then stays below 1, its default
    // being 0. That case is turned into an error, so callers need not test the id.
    auto const result = co_await Fetch<FavoriteNovelPacket, ErrorCode>(Get(path, NovelRequest{novelId}));
    if (result.IsOk() && result.Value().NovelId < 1)
        co_return Error(ErrorCode::INVALID_NOVEL_ID);
    co_return result;
}

Task<Result<FavoriteNovelPacket, ErrorCode>> NetworkFavoriteNovelRepository::Create(int64_t novelId)
{
    return Fetch<FavoriteNovelPacket, ErrorCode>(Post(path, NovelRequest{novelId}));
}

Task<Result<FavoriteNovelPacket, ErrorCode>> NetworkFavoriteNovelRepository::Update(FavoriteNovelPacket favorite)
{
    return Fetch<FavoriteNovelPacket, ErrorCode>(Patch(path, favorite));
}

Task<ErrorCode> NetworkFavoriteNovelRepository::Delete(int64_t novelId)
{
    // Inside the class, plain Delete names this method; the namespace reaches the free function
    // that builds the request.
    return SendForCode(Network::Delete(path, NovelRequest{novelId}));
}

}
