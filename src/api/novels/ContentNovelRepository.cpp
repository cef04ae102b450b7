#include "api/novels/ContentNovelRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/novels/NovelPacketMapper.h"
#include "foundation/enums/NovelRankTypeExtensions.h"

namespace Plumvine::Network
{

namespace
{

NovelPageRequest Page(int64_t cursorIndex, int count)
{
    NovelPageRequest request;
    request.CursorIdx = cursorIndex;
    request.Count = count;
    return request;
}

Task<Result<ContentNovelsModel>> FetchPage(ApiRequest call)
{
    return Fetch<NovelsPacket>(std::move(call), NovelPacketMapper::ToContentModels);
}

Task<Result<int>> FetchCount(std::string path, int64_t novelId)
{
    return Fetch<CountPacket>(Get(std::move(path), NovelRequest{novelId}), [](CountPacket reply) { return reply.Count; });
}

RecommendContent ToRecommendContent(RecommendGroupPacket const& group)
{
    return {ToSharedModels(group.Novels, NovelPacketMapper::ToContentModel), {group.Cause, group.Title, group.Category}};
}

}

Task<Result<ContentNovelsModel>> NetworkContentNovelRepository::GetContentNovels(
    NovelGradeType grade, int64_t cursorIndex, int count, std::optional<Category> category)
{
    auto request = Page(cursorIndex, count);
    request.Category = category;
    if (grade == NovelGradeType::PREMIUM)
        return FetchPage(Get("/content/novels/random/premium", category ? ToJson(request) : Json()));
    return FetchPage(Get(grade == NovelGradeType::FREE ? "/content/novels/updated" : "/content/novels/updated/all", request));
}

Task<Result<ContentNovelsModel>> NetworkContentNovelRepository::GetLibraryContentNovels(
    LibraryType libraryType, int64_t cursorIndex, int count, std::optional<NovelGradeType> grade)
{
    auto request = Page(cursorIndex, count);
    if (libraryType == LibraryType::FAVORITE)
        return FetchPage(Get("/content/novels/favorite", request));
    request.GradeType = grade.value_or(NovelGradeType::ALL);
    return FetchPage(Get("/content/novels/recorded", request));
}

Task<Result<ContentNovelsModel>> NetworkContentNovelRepository::GetFilteredContentNovels(
    FilterType filterType, int64_t cursorIndex, int count, std::string keyword)
{
    auto request = Page(cursorIndex, count);
    switch (filterType)
    {
    case FilterType::KEYWORD: request.Search = std::move(keyword); return FetchPage(Get("/content/novels/searched", request));
    case FilterType::HASHTAG: request.Tag = std::move(keyword); return FetchPage(Get("/content/novels/tagged", request));
    case FilterType::AUTHOR: request.Nickname = std::move(keyword); return FetchPage(Get("/content/author/novels", request));
    default: return Refuse<ContentNovelsModel>();
    }
}

Task<Result<ContentNovelsModel>> NetworkContentNovelRepository::GetRankedContentNovels(
    NovelRankType rankType, int64_t cursorIndex, int count)
{
    return FetchPage(Get("/content/novels/ranked/" + std::string(ApiPath(rankType)), Page(cursorIndex, count)));
}

Task<Result<List<RecommendContent>>> NetworkContentNovelRepository::GetRecommendNovels(NovelGradeType grade, int count)
{
    auto const* const path = grade == NovelGradeType::PREMIUM ? "/content/novels/recommended/premium" : "/content/novels/recommended";
    return Fetch<RecommendNovelsPacket>(
        Get(path, Page(0, count)), [](auto const& reply) { return ToModels(reply.Items, ToRecommendContent); });
}

Task<Result<ContentNovelsModel>> NetworkContentNovelRepository::GetRecentlyPublishedNovels(
    NovelGradeType grade, int64_t cursorIndex, int count)
{
    std::string path = "/content/novels/new";
    if (grade != NovelGradeType::FREE)
        path += grade == NovelGradeType::PREMIUM ? "/premium" : "/error";
    return FetchPage(Get(std::move(path), Page(cursorIndex, count)));
}

Task<Result<Shared<ContentNovelModel>>> NetworkContentNovelRepository::GetContentNovel(int64_t novelId)
{
    return Fetch<NovelPacket>(Get("/content/novel/record", NovelRequest{novelId}),
        [](auto const& reply) { return Shared(NovelPacketMapper::ToContentModel(reply)); });
}

Task<Result<Unit, ErrorCode>> NetworkContentNovelRepository::ReportContentNovel(int64_t novelId, int reportType, std::string message)
{
    return Send<ErrorCode>(Post("/content/novel/report", ReportNovelRequest{novelId, reportType, std::move(message)}));
}

Task<Result<int>> NetworkContentNovelRepository::GetPaidEpisodeCount(int64_t novelId)
{
    return FetchCount("/content/novel/episode/paid/count", novelId);
}

Task<Result<int>> NetworkContentNovelRepository::GetUnreadEpisodeCount(int64_t novelId)
{
    return FetchCount("/content/novel/episode/unread/count", novelId);
}

Task<Result<int>> NetworkContentNovelRepository::GetNotPossessedPaidEpisodeCount(int64_t novelId)
{
    return FetchCount("/content/novel/episode/unpossess/count", novelId);
}

}
