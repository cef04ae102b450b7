#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/novels/RecommendContent.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

class IContentNovelRepository : public Object
{
public:
    virtual Task<Result<ContentNovelsModel>> GetContentNovels(
        NovelGradeType grade, int64_t cursorIndex, int count, std::optional<Category> category = {})
        = 0;
    virtual Task<Result<ContentNovelsModel>> GetLibraryContentNovels(
        LibraryType libraryType, int64_t cursorIndex, int count, std::optional<NovelGradeType> grade = {})
        = 0;
    virtual Task<Result<ContentNovelsModel>> GetFilteredContentNovels(
        FilterType filterType, int64_t cursorIndex, int count, std::string keyword)
        = 0;
    virtual Task<Result<ContentNovelsModel>> GetRankedContentNovels(NovelRankType rankType, int64_t cursorIndex, int count) = 0;
    virtual Task<Result<List<RecommendContent>>> GetRecommendNovels(NovelGradeType grade, int count) = 0;

    // The server has these for FREE and PREMIUM alone.
    virtual Task<Result<ContentNovelsModel>> GetRecentlyPublishedNovels(NovelGradeType grade, int64_t cursorIndex, int count) = 0;

    virtual Task<Result<Shared<ContentNovelModel>>> GetContentNovel(int64_t novelId) = 0;
    virtual Task<Result<Unit, ErrorCode>> ReportContentNovel(int64_t novelId, int reportType, std::string message) = 0;
    virtual Task<Result<int>> GetPaidEpisodeCount(int64_t novelId) = 0;
    virtual Task<Result<int>> GetUnreadEpisodeCount(int64_t novelId) = 0;
    virtual Task<Result<int>> GetNotPossessedPaidEpisodeCount(int64_t novelId) = 0;
};

class NetworkContentNovelRepository final : public IContentNovelRepository
{
public:
    Task<Result<ContentNovelsModel>> GetContentNovels(
        NovelGradeType grade, int64_t cursorIndex, int count, std::optional<Category> category = {}) override;
    Task<Result<ContentNovelsModel>> GetLibraryContentNovels(
        LibraryType libraryType, int64_t cursorIndex, int count, std::optional<NovelGradeType> grade = {}) override;
    Task<Result<ContentNovelsModel>> GetFilteredContentNovels(
        FilterType filterType, int64_t cursorIndex, int count, std::string keyword) override;
    Task<Result<ContentNovelsModel>> GetRankedContentNovels(NovelRankType rankType, int64_t cursorIndex, int count) override;
    Task<Result<List<RecommendContent>>> GetRecommendNovels(NovelGradeType grade, int count) override;
    Task<Result<ContentNovelsModel>> GetRecentlyPublishedNovels(NovelGradeType grade, int64_t cursorIndex, int count) override;
    Task<Result<Shared<ContentNovelModel>>> GetContentNovel(int64_t novelId) override;
    Task<Result<Unit, ErrorCode>> ReportContentNovel(int64_t novelId, int reportType, std::string message) override;
    Task<Result<int>> GetPaidEpisodeCount(int64_t novelId) override;
    Task<Result<int>> GetUnreadEpisodeCount(int64_t novelId) override;
    Task<Result<int>> GetNotPossessedPaidEpisodeCount(int64_t novelId) override;
};

}
