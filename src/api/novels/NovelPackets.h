/*
 * Records for the JSON of the novel calls: the novel itself with its settings, statistics, reading
 * record and ranking, the lists that contain novels or favourites, and the requests for a page or
 * a report. NovelPacketMapper turns the novel records into models. A new field needs its place in
 * TRELLIS_DESCRIBE as well, and in the mapper if a model is to show it.
 */
#pragma once

#include "api/CommonPackets.h"
#include "api/novels/FavoriteNovelPacket.h"
#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/format/DateTime.h"
#include "engine/json/JsonRules.h"
#include "foundation/enums/ContentEnums.h"
#include "models/account/AuthorType.h"
#include "models/novels/NovelRecommendSource.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

// Flat form of NovelSettingModel, which groups the same six values by free, rental and possession
// method. ToSettingPacket fills it by name, and designated initializers must follow the order of
// declaration, so moving a field here means moving it there.
struct NovelSettingPacket
{
    int MaxFreeEpisodePart = 0;
    bool IsAllowRental = false;
    int RentalPrice = 0;
    int RentalDays = 0;
    bool IsAllowPossess = false;
    int PossessPrice = 0;

    TRELLIS_DESCRIBE(NovelSettingPacket, MaxFreeEpisodePart, IsAllowRental, RentalPrice, RentalDays, IsAllowPossess, PossessPrice)
};

struct NovelStatisticPacket
{
    int64_t ViewCount = 0;
    int64_t CommentCount = 0;
    float Rating = 0;
    int64_t RatingCount = 0;
    int LastEpisodePart = 0;

    TRELLIS_DESCRIBE(NovelStatisticPacket, ViewCount, CommentCount, Rating, RatingCount, LastEpisodePart)
};

// The episode that the reader opened last.
struct NovelRecordPacket
{
    int64_t EpisodeId = 0;
    std::string Title;
    int Part = 0;
    DateTimeOffset ReadAt;

    TRELLIS_DESCRIBE(NovelRecordPacket, EpisodeId, Title, Part, ReadAt)
};

struct NovelRankingPacket
{
    int PreviousRanking = 0;
    int CurrentRanking = 0;
    int64_t PeriodViewCount = 0;

    TRELLIS_DESCRIBE(NovelRankingPacket, PreviousRanking, CurrentRanking, PeriodViewCount)
};

// One record serves readers and the workshop.
struct NovelPacket
{
    int64_t NovelId = 0;
    std::string UserId;
    std::string Nickname;
    std::string PublisherName;
    // Written with the outer namespace because the member takes the name of its type; Category
    // below does the same.
    Plumvine::AuthorType AuthorType = AuthorType::Normal;
    std::string Title;
    std::string Synopsis;
    Plumvine::Category Category = Category::None;
    std::string Tags; // Joined by "|".
    // Gives the cover when CoverUrl is empty and the id is above 0, so the default 0 means no
    // template.
    int TemplateCoverId = 0;
    int64_t CoverId = 0;
    std::string CoverUrl;
    bool IsAdultContent = false;
    int EpisodeCount = 0;
    // Becomes PublishedEpisodeCount in the workshop model, beside EpisodeCount; the reader's model
    // does not take it.
    int OpenEpisodeCount = 0;
    int64_t FirstEpisodeId = 0;
    bool IsOpen = false;
    // Readers see this as PublishedAt. The workshop gets it together with IsOpen.
    DateTimeOffset OpenedAt;
    DateTimeOffset UpdatedAt;
    bool IsCompleted = false;
    NovelPaymentMethod PaymentMethod = NovelPaymentMethod::None;
    NovelSettingPacket Setting;
    NovelStatisticPacket Statistic;
    // Empty without a reading record; the mapper then leaves LastReadEpisode at its default.
    std::optional<NovelRecordPacket> Record;
    // Empty when the reply gives no ranking, so a ranking of 0 need not stand for a missing one.
    std::optional<NovelRankingPacket> Ranking;

    TRELLIS_DESCRIBE(NovelPacket, NovelId, UserId, Nickname, PublisherName, AuthorType, Title, Synopsis, Category, Tags, TemplateCoverId,
        CoverId, CoverUrl, IsAdultContent, EpisodeCount, OpenEpisodeCount, FirstEpisodeId, IsOpen, OpenedAt, UpdatedAt, IsCompleted,
        PaymentMethod, Setting, Statistic, Record, Ranking)
};

// A page of novels with its index range; ToContentModels copies the four paging values unchanged.
struct NovelsPacket
{
    List<NovelPacket> Items;
    int64_t Count = 0;
    int64_t StartIdx = 0;
    int64_t LastIdx = 0;
    bool HasNext = false;

    TRELLIS_DESCRIBE(NovelsPacket, Items, Count, StartIdx, LastIdx, HasNext)
};

// A titled group of recommended novels together with the cause of the recommendation.
struct RecommendGroupPacket
{
    NovelRecommendSource::CauseType Cause = NovelRecommendSource::CauseType::NONE;
    std::string Title;
    Plumvine::Category Category = Category::None;
    List<NovelPacket> Novels;

    TRELLIS_DESCRIBE(RecommendGroupPacket, Cause, Title, Category, Novels)
};

struct RecommendNovelsPacket
{
    List<RecommendGroupPacket> Items;

    TRELLIS_DESCRIBE(RecommendNovelsPacket, Items)
};

struct FavoriteNovelsPacket
{
    List<FavoriteNovelPacket> Favorites;

    TRELLIS_DESCRIBE(FavoriteNovelsPacket, Favorites)
};

// Each list reads the one filter that it knows.
struct NovelPageRequest : PageRequest
{
    std::optional<Plumvine::Category> Category;
    std::optional<NovelGradeType> GradeType;
    std::optional<std::string> Search;
    std::optional<std::string> Tag;
    std::optional<std::string> Nickname;

    // SkipNull leaves out filters that are not set: a request with Tag alone carries no Category,
    // GradeType, Search or Nickname. An empty string is a value and does not count as unset.
    TRELLIS_JSON(SkipNull())
    TRELLIS_DESCRIBE_DERIVED(NovelPageRequest, PageRequest, Category, GradeType, Search, Tag, Nickname)
};

struct ReportNovelRequest
{
    int64_t NovelId = 0;
    int ReportType = 0;
    std::string Message;

    TRELLIS_DESCRIBE(ReportNovelRequest, NovelId, ReportType, Message)
};

}
