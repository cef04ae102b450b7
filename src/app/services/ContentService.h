#pragma once

#include "api/Repositories.h"
#include "app/services/caches/PerAccount.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "models/novels/RecommendContent.h"
#include "models/scripts/ContentEpisodeScripts.h"

namespace Plumvine::Services
{

class ContentEpisodeStorage;
class ContentNovelStorage;
class SubscriptionPassService;

// The readers' novels and episodes. Lists are kept in memory, and the server is asked for what a page lacks and for what is outdated;
// forceRequest at cursor 0 starts a list afresh. Pages leave out what the reader may not see, so they can be short or even empty and still
// have a next one, which starts at LastIndex + 1.
class ContentService final : public Object
{
public:
    ContentService(Ref<AccountService>, Ref<SubscriptionPassService>, Ref<Network::IContentNovelRepository>,
        Ref<Network::IContentEpisodeRepository>, Ref<Network::IContentEpisodeScriptRepository>, Ref<Network::ITicketCountRepository>);

    // Drops all that is cached and fetches the first page of every list.
    Task<Result<Unit>> FetchNovels(int count);

    Task<Result<ContentNovelsModel>> GetContentNovels(int64_t cursorIndex, ContentCategory, int count, bool forceRequest);
    Task<Result<ContentNovelsModel>> GetContentNovelAll(int64_t cursorIndex, ContentCategory, int count);
    Task<Result<ContentNovelsModel>> GetContentPremiumNovels(int64_t cursorIndex, int count, bool forceRequest);
    Task<Result<ContentNovelsModel>> GetRecentlyPublishedNovels(NovelGradeType, int64_t cursorIndex, int count, bool forceRequest);
    Task<Result<ContentNovelsModel>> GetLibraryContentNovels(LibraryType, int64_t cursorIndex, NovelGradeType, int count, bool refetch);
    Task<Result<ContentNovelsModel>> GetFilteredNovels(FilterType, int64_t cursorIndex, std::string keyword, int count);

    // A ranking hides nothing, never starts afresh, and without forceRequest is not filled up.
    Task<Result<ContentNovelsModel>> GetRankedContentNovels(NovelRankType, int64_t cursorIndex, int count, bool forceRequest);

    // All groups that were read last, whatever the count.
    Result<List<RecommendContent>> GetRecommendContentNovels(NovelGradeType, int count) const;
    Task<> RefreshRecommendContentNovels(NovelGradeType);

    Task<Result<Shared<ContentNovelModel>>> GetContentNovel(int64_t novelId, bool forceRequest);
    Task<Result<Unit, ErrorCode>> ReportContentNovel(int64_t novelId, int reportType, std::string message);
    Task<Result<int>> GetUnreadEpisodeCount(int64_t novelId);
    Task<Result<int>> GetPaidEpisodeCount(int64_t novelId);
    Task<Result<int>> GetNotPossessedPaidEpisodeCount(int64_t novelId);
    Task<Result<int>> GetMaxPurchasableTicketCount(int64_t novelId);

    // Every episode carries its novel's cover. After the last episode the next one is none.
    Task<Result<Shared<ContentEpisodeModel>>> GetContentEpisode(int64_t novelId, int64_t episodeId);
    Task<Result<Shared<ContentEpisodeModel>>> GetNextContentEpisode(int64_t novelId, int64_t episodeId);
    Task<Result<ContentEpisodesModel>> GetContentEpisodes(
        int64_t novelId, EpisodeSortingOrder, int64_t cursorIdx, int count, bool forceRequest);
    Task<Result<ContentEpisodeScripts>> GetContentEpisodeScripts(int64_t novelId, int64_t episodeId);
    Task<Result<Unit>> SetEpisodeTimelinePosition(int64_t novelId, int64_t episodeId, int64_t scriptId, int64_t orderId);
    Task<Result<std::optional<int>>> GetEpisodeRatingByUser(int64_t episodeId);

    // The answer is the episode's new average.
    Task<Result<float>> RateEpisode(int64_t novelId, int64_t episodeId, int rating);
    Task<Result<Unit>> IncreaseAdRewardCount(std::string code);

private:
    struct NovelAccess
    {
        Shared<ContentNovelModel> Novel;
        DateTimeOffset PassExpiredAt;
    };

    using EpisodeRequest = Task<Result<Shared<ContentEpisodeModel>>> (Network::IContentEpisodeRepository::*)(
        int64_t episodeId, DateTimeOffset passExpiredAt);

    Task<bool> FetchCategories();
    Task<bool> FetchHomeLists(int count);
    Task<Result<ContentNovelsModel>> RefetchLibrary(LibraryType, int64_t cursorIndex, int count);
    List<Shared<ContentNovelModel>> VisibleOf(List<Shared<ContentNovelModel>> const&) const;
    Task<Result<List<RecommendContent>>> FetchRecommends(NovelGradeType, int count);
    Result<ContentNovelsModel> VisibleOf(Result<ContentNovelsModel>) const;

    Task<Result<NovelAccess>> GetNovelAccess(int64_t novelId, bool forceRequest);
    Task<Result<Shared<ContentEpisodeModel>>> FetchEpisode(int64_t novelId, int64_t episodeId, EpisodeRequest);
    Task<Result<ContentEpisodesModel>> FetchEpisodes(int64_t novelId, EpisodeSortingOrder, int64_t from, int count, bool refreshesNovel);

    Ref<AccountService> m_accountService;
    Ref<SubscriptionPassService> m_subscriptionPassService;
    Ref<Network::IContentNovelRepository> m_contentNovelRepository;
    Ref<Network::IContentEpisodeRepository> m_contentEpisodeRepository;
    Ref<Network::IContentEpisodeScriptRepository> m_contentEpisodeScriptRepository;
    Ref<Network::ITicketCountRepository> m_ticketCountRepository;
    PerAccount<ContentNovelStorage> m_cacheNovelStorage;
    PerAccount<ContentEpisodeStorage> m_cacheEpisodeStorage;
};

}
