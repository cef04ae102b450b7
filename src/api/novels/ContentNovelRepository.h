#pragma once

#include "api/Repositories.h"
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

class NetworkContentNovelRepository final : public Object
{
public:
    Task<Result<ContentNovelsModel>> GetContentNovels(
        NovelGradeType grade, int64_t cursorIndex, int count, std::optional<Category> category = {});
    Task<Result<ContentNovelsModel>> GetLibraryContentNovels(
        LibraryType libraryType, int64_t cursorIndex, int count, std::optional<NovelGradeType> grade = {});
    Task<Result<ContentNovelsModel>> GetFilteredContentNovels(FilterType filterType, int64_t cursorIndex, int count, std::string keyword);
    Task<Result<ContentNovelsModel>> GetRankedContentNovels(NovelRankType rankType, int64_t cursorIndex, int count);
    Task<Result<List<RecommendContent>>> GetRecommendNovels(NovelGradeType grade, int count);

    // The server has these for FREE and PREMIUM alone.
    Task<Result<ContentNovelsModel>> GetRecentlyPublishedNovels(NovelGradeType grade, int64_t cursorIndex, int count);

    Task<Result<Shared<ContentNovelModel>>> GetContentNovel(int64_t novelId);
    Task<Result<Unit, ErrorCode>> ReportContentNovel(int64_t novelId, int reportType, std::string message);
    Task<Result<int>> GetPaidEpisodeCount(int64_t novelId);
    Task<Result<int>> GetUnreadEpisodeCount(int64_t novelId);
    Task<Result<int>> GetNotPossessedPaidEpisodeCount(int64_t novelId);
};

}
