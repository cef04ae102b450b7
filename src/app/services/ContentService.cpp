#include "app/services/ContentService.h"

#include "api/novels/ContentNovelRepository.h"
#include "api/wallet/TicketCountRepository.h"
#include "app/services/caches/ContentEpisodeStorage.h"
#include "app/services/caches/ContentNovelStorage.h"
#include "app/services/caches/Prefetch.h"
#include "core/WhenAllOk.h"
#include "engine/base/Log.h"
#include "engine/tasks/Combinators.h"

#include <algorithm>

namespace Plumvine::Services
{

namespace
{

using NovelsResult = Result<ContentNovelsModel>;

constexpr int pageSize = 20;

Task<NovelsResult> ReadPage(
    ContentNovelStorage::Novels& novels, int64_t cursorIndex, int count, bool forceRequest, ContentNovelStorage::Novels::Fetch fetch)
{
    return novels.Read(cursorIndex, count, std::move(fetch), forceRequest ? Ask::Afresh : Ask::IfMissing);
}

Task<NovelsResult> FailingWithLog(Task<NovelsResult> page)
{
    try
    {
        co_return co_await page;
    }
    catch (std::exception const& error)
    {
        Log::Error("{}", error.what());
        co_return Error();
    }
}

bool AreOk(auto const&... results)
{
    return (results.IsOk() && ...);
}

}

ContentService::ContentService(Ref<AccountService> accountService, Ref<SubscriptionPassService> subscriptionPassService,
    Ref<Network::IContentNovelRepository> novelRepository, Ref<Network::IContentEpisodeRepository> episodeRepository,
    Ref<Network::IContentEpisodeScriptRepository> scriptRepository, Ref<Network::ITicketCountRepository> ticketCountRepository)
    : m_accountService(std::move(accountService))
    , m_subscriptionPassService(std::move(subscriptionPassService))
    , m_contentNovelRepository(std::move(novelRepository))
    , m_contentEpisodeRepository(std::move(episodeRepository))
    , m_contentEpisodeScriptRepository(std::move(scriptRepository))
    , m_ticketCountRepository(std::move(ticketCountRepository))
    , m_cacheNovelStorage(this, *m_accountService)
    , m_cacheEpisodeStorage(this, *m_accountService)
{
}

Task<Result<Unit>> ContentService::FetchNovels(int count)
{
    m_cacheNovelStorage.Reset();
    m_cacheEpisodeStorage.Reset();
    return Prefetch(FetchHomeLists(count));
}

Task<bool> ContentService::FetchCategories()
{
    for (auto const category : EnumValues<ContentCategory>())
    {
        if (category != ContentCategory::None && !(co_await GetContentNovels(0, category, pageSize, true)).IsOk())
            co_return false;
    }
    co_return true;
}

Task<bool> ContentService::FetchHomeLists(int count)
{
    using enum NovelGradeType;
    auto const storage = m_cacheNovelStorage.Current();
    auto const mark = Network::Freshness::Now();
    if (!co_await FetchCategories())
        co_return false;

    auto& server = *m_contentNovelRepository;
    auto const lists
        = co_await WhenAllOk(server.GetContentNovels(PREMIUM, 0, count), server.GetRankedContentNovels(NovelRankType::DAY, 0, count),
            server.GetRankedContentNovels(NovelRankType::WEEK, 0, count), server.GetRankedContentNovels(NovelRankType::MONTH, 0, count),
            server.GetLibraryContentNovels(LibraryType::RECORDED, 0, count, FREE),
            server.GetLibraryContentNovels(LibraryType::RECORDED, 0, count, PREMIUM),
            server.GetLibraryContentNovels(LibraryType::FAVORITE, 0, count), server.GetRecentlyPublishedNovels(FREE, 0, count),
            server.GetRecentlyPublishedNovels(PREMIUM, 0, count), FetchRecommends(FREE, count), FetchRecommends(PREMIUM, count));
    if (!lists)
        co_return false;

    auto const& [premiums, day, week, month, readFree, readPremium, favorites, newFree, newPremium, groupsFree, groupsPremium] = *lists;
    storage->Premiums().StartWith(premiums, mark);
    storage->Ranks(NovelRankType::DAY).StartWith(day, mark);
    storage->Ranks(NovelRankType::WEEK).StartWith(week, mark);
    storage->Ranks(NovelRankType::MONTH).StartWith(month, mark);
    storage->StartHistoryWith(readFree, readPremium, mark);
    storage->Library(LibraryType::FAVORITE, ALL).StartWith(favorites, mark);
    storage->NewNovels(FREE).StartWith(newFree, mark);
    storage->NewNovels(PREMIUM).StartWith(newPremium, mark);
    storage->Recommends(FREE).Put(groupsFree, mark);
    storage->Recommends(PREMIUM).Put(groupsPremium, mark);
    co_return true;
}

Task<NovelsResult> ContentService::GetContentNovels(int64_t cursorIndex, ContentCategory category, int count, bool forceRequest)
{
    auto const storage = m_cacheNovelStorage.Current();
    auto const fetch = [this, category](int64_t from, int missing)
    { return m_contentNovelRepository->GetContentNovels(NovelGradeType::FREE, from, missing, ToCategory(category)); };
    co_return VisibleOf(co_await FailingWithLog(ReadPage(storage->Updates(category), cursorIndex, count, forceRequest, fetch)));
}

Task<NovelsResult> ContentService::GetContentNovelAll(int64_t cursorIndex, ContentCategory category, int count)
{
    co_return VisibleOf(co_await m_contentNovelRepository->GetContentNovels(NovelGradeType::ALL, cursorIndex, count, ToCategory(category)));
}

Task<NovelsResult> ContentService::GetContentPremiumNovels(int64_t cursorIndex, int count, bool forceRequest)
{
    auto const storage = m_cacheNovelStorage.Current();
    auto const fetch
        = [this](int64_t from, int missing) { return m_contentNovelRepository->GetContentNovels(NovelGradeType::PREMIUM, from, missing); };
    co_return VisibleOf(co_await FailingWithLog(ReadPage(storage->Premiums(), cursorIndex, count, forceRequest, fetch)));
}

Task<NovelsResult> ContentService::GetRecentlyPublishedNovels(NovelGradeType grade, int64_t cursorIndex, int count, bool forceRequest)
{
    auto const storage = m_cacheNovelStorage.Current();
    auto const fetch
        = [this, grade](int64_t from, int missing) { return m_contentNovelRepository->GetRecentlyPublishedNovels(grade, from, missing); };
    co_return VisibleOf(co_await ReadPage(storage->NewNovels(grade), cursorIndex, count, forceRequest, fetch));
}

Task<NovelsResult> ContentService::GetRankedContentNovels(NovelRankType rankType, int64_t cursorIndex, int count, bool forceRequest)
{
    auto const storage = m_cacheNovelStorage.Current();
    auto const fetch
        = [this, rankType](int64_t from, int missing) { return m_contentNovelRepository->GetRankedContentNovels(rankType, from, missing); };
    auto page = co_await storage->Ranks(rankType).Read(cursorIndex, count, fetch, forceRequest ? Ask::IfMissing : Ask::IfOutdated);
    if (page.IsOk())
        page.Value().Count = page.Value().Items.Count();
    co_return page;
}

Task<NovelsResult> ContentService::GetLibraryContentNovels(
    LibraryType libraryType, int64_t cursorIndex, NovelGradeType grade, int count, bool refetch)
{
    if (refetch)
        co_return co_await RefetchLibrary(libraryType, cursorIndex, count);

    auto const storage = m_cacheNovelStorage.Current();
    auto wasRequested = false;
    auto const fetch = [&](int64_t from, int missing)
    {
        wasRequested = true;
        return m_contentNovelRepository->GetLibraryContentNovels(libraryType, from, missing, grade);
    };
    auto result = VisibleOf(co_await storage->Library(libraryType, grade).Read(cursorIndex, count, fetch));
    if (!result.IsOk())
        co_return result;

    auto& page = result.Value();
    if (grade != NovelGradeType::ALL)
        page.Items = ToList(page.Items | std::views::filter([grade](auto const& novel) { return GradeOf(*novel) == grade; }));
    if (!wasRequested)
        page.Count = storage->LibraryCount(libraryType);
    co_return result;
}

Task<NovelsResult> ContentService::RefetchLibrary(LibraryType libraryType, int64_t cursorIndex, int count)
{
    auto const storage = m_cacheNovelStorage.Current();
    storage->ExpireLibrary(libraryType);
    auto const mark = Network::Freshness::Now();
    auto const reply = co_await m_contentNovelRepository->GetLibraryContentNovels(libraryType, cursorIndex, count);
    if (reply.IsOk())
    {
        storage->ClearLibrary(libraryType);
        if (cursorIndex == 0)
            storage->Library(libraryType, NovelGradeType::ALL).StartWith(reply.Value(), mark);
    }
    co_return VisibleOf(reply);
}

Task<NovelsResult> ContentService::GetFilteredNovels(FilterType filterType, int64_t cursorIndex, std::string keyword, int count)
{
    co_return VisibleOf(co_await m_contentNovelRepository->GetFilteredContentNovels(filterType, cursorIndex, count, std::move(keyword)));
}

Result<List<RecommendContent>> ContentService::GetRecommendContentNovels(NovelGradeType grade, int /*count*/) const
{
    return Ok(m_cacheNovelStorage.Current()->Recommends(grade).Shown().Value().value_or(List<RecommendContent>()));
}

Task<> ContentService::RefreshRecommendContentNovels(NovelGradeType grade)
{
    auto const storage = m_cacheNovelStorage.Current();
    co_await storage->Recommends(grade).Read([=, this] { return FetchRecommends(grade, pageSize); });
}

Task<Result<List<RecommendContent>>> ContentService::FetchRecommends(NovelGradeType grade, int count)
{
    auto const groups = co_await m_contentNovelRepository->GetRecommendNovels(grade, count);
    if (!groups.IsOk())
        co_return Error();
    std::vector<RecommendContent> visible;
    for (auto const& group : groups.Value())
    {
        if (!group.Items.empty())
            visible.push_back({VisibleOf(group.Items), group.Source});
    }
    co_return Ok(visible);
}

Task<Result<Shared<ContentNovelModel>>> ContentService::GetContentNovel(int64_t novelId, bool forceRequest)
{
    auto const storage = m_cacheNovelStorage.Current();
    if (auto const cached = storage->Find(novelId); cached && !forceRequest)
        co_return Ok(cached);

    auto const request = [=, this] { return m_contentNovelRepository->GetContentNovel(novelId); };
    co_return co_await Renew<Shared<ContentNovelModel>>(Known(forceRequest ? nullptr : storage->FindKnown(novelId)), request,
        [storage](auto const& novel, Network::ReadMark mark) { storage->Update(novel, mark); });
}

Task<Result<Unit, ErrorCode>> ContentService::ReportContentNovel(int64_t novelId, int reportType, std::string message)
{
    return m_contentNovelRepository->ReportContentNovel(novelId, reportType, std::move(message));
}

Task<Result<int>> ContentService::GetUnreadEpisodeCount(int64_t novelId)
{
    return m_contentNovelRepository->GetUnreadEpisodeCount(novelId);
}

Task<Result<int>> ContentService::GetPaidEpisodeCount(int64_t novelId)
{
    return m_contentNovelRepository->GetPaidEpisodeCount(novelId);
}

Task<Result<int>> ContentService::GetNotPossessedPaidEpisodeCount(int64_t novelId)
{
    return m_contentNovelRepository->GetNotPossessedPaidEpisodeCount(novelId);
}

Task<Result<int>> ContentService::GetMaxPurchasableTicketCount(int64_t novelId)
{
    auto const [tickets, notPossessed]
        = co_await WhenAll(m_ticketCountRepository->GetOwnTickets(novelId), GetNotPossessedPaidEpisodeCount(novelId));
    if (!AreOk(tickets, notPossessed))
        co_return Error();
    co_return Ok(std::max(0, notPossessed.Value() - tickets.Value().AllTicketsCount()));
}

List<Shared<ContentNovelModel>> ContentService::VisibleOf(List<Shared<ContentNovelModel>> const& novels) const
{
    auto const seesAdultContent = m_accountService->IsVerifyIdentify();
    auto const isVisible
        = [&](auto const& novel) { return novel->EpisodeCount >= 1 && (seesAdultContent || !novel->Cover.IsAdultContent); };
    return ToList(novels | std::views::filter(isVisible));
}

NovelsResult ContentService::VisibleOf(NovelsResult page) const
{
    if (page.IsOk())
        page.Value().Items = VisibleOf(page.Value().Items);
    return page;
}

}
