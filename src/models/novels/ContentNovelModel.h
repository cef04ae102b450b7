#pragma once

#include "core/List.h"
#include "core/Shared.h"
#include "engine/format/DateTime.h"
#include "models/account/AuthorType.h"
#include "models/novels/ContentCategory.h"
#include "models/novels/CoverSource.h"
#include "models/novels/NovelSettingModel.h"
#include "models/novels/NovelStatisticModel.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine
{

struct AuthorModel
{
    std::string Id; // The author's user id.
    std::string Nickname;
    std::string Publisher;
    Plumvine::AuthorType AuthorType = AuthorType::Normal;

    bool operator==(AuthorModel const&) const = default;
};

struct LastReadEpisodeModel
{
    int64_t Id = 0; // Below 1 when nothing was read.
    std::string Title;
    int Part = 0;
    DateTimeOffset ReadAt;

    bool operator==(LastReadEpisodeModel const&) const = default;
};

struct NovelRankingModel
{
    int PreviousRanking = 0; // 0 for a new entry.
    int CurrentRanking = 0;
    int64_t PeriodViewCount = 0;

    bool operator==(NovelRankingModel const&) const = default;
};

struct ContentNovelModel
{
    int64_t Id = 0;
    AuthorModel Author;
    std::string Title;
    std::string Synopsis;
    ContentCategory Category = ContentCategory::None;
    List<std::string> HashTags;
    CoverSource Cover;
    int EpisodeCount = 0;
    int64_t FirstEpisodeId = 0;
    DateTimeOffset PublishedAt;
    DateTimeOffset UpdatedAt;
    bool IsCompleted = false;
    bool IsAdultContent = false;
    NovelPaymentMethod PaymentMethod = NovelPaymentMethod::None;
    NovelSettingModel Setting;
    NovelStatisticModel Statistic;
    LastReadEpisodeModel LastReadEpisode;
    std::optional<NovelRankingModel> Ranking; // Only the rows of a ranking have one.

    static ContentNovelModel EMPTY() { return {}; }
    ContentStateType Status() const;
    bool operator==(ContentNovelModel const&) const = default;
};

// One type serves both, so that every list, cache and row takes ranked novels as they are.
using RankedContentNovelModel = ContentNovelModel;

struct ContentNovelsModel
{
    List<Shared<ContentNovelModel>> Items;
    int64_t Count = 0;
    int64_t StartIndex = 0;
    int64_t LastIndex = 0;
    bool HasNext = false;

    bool operator==(ContentNovelsModel const&) const = default;
};

}
