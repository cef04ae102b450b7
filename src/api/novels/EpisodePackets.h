/*
 * Records that carry episode data to and from the server as JSON. The replies hold episodes with
 * their statistics, reading record and license state, either in a page bounded by a start and a
 * last index or in a numbered page of rentals. The requests ask for such pages, or carry a reading
 * position, a rating or the license type wanted. The list in TRELLIS_DESCRIBE has to be kept in
 * step with the fields, because the JSON code works from the described members and not from the
 * declarations.
 */
#pragma once

#include "api/CommonPackets.h"
#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/format/DateTime.h"
#include "models/episodes/ContentLicenseStateModel.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

// The values run on from -1: None is 0, Rental 1, Possess 2 and Free 3. A name put in between
// would shift the numbers after it.
TRELLIS_ENUM(LicenseType, int, Unknown = -1, None, Rental, Possess, Free);

struct EpisodeStatisticPacket
{
    int64_t ViewCount = 0;
    int64_t CommentCount = 0;
    float Rating = 0;

    TRELLIS_DESCRIBE(EpisodeStatisticPacket, ViewCount, CommentCount, Rating)
};

struct EpisodeRecordPacket
{
    int64_t ScriptId = 0;
    int64_t OrderId = 0;
    DateTimeOffset FirstReadAt;
    DateTimeOffset LastReadAt;

    TRELLIS_DESCRIBE(EpisodeRecordPacket, ScriptId, OrderId, FirstReadAt, LastReadAt)
};

struct EpisodePacket
{
    int64_t EpisodeId = 0;
    int64_t NovelId = 0;
    std::string Title;
    int TitleTransitionId = 0;
    int Part = 0;
    bool IsLastPart = false;
    bool IsOpen = false;
    DateTimeOffset OpenedAt;
    DateTimeOffset ScriptUpdatedAt;
    int DataSize = 0;
    EpisodeStatisticPacket Statistic;
    // Empty when the reply has no reading record, which is different from a record whose ids are
    // 0.
    std::optional<EpisodeRecordPacket> Record;
    LicenseKind LicenseState = LicenseKind::Empty;
    std::optional<DateTimeOffset> LicenseExpiredAt;

    TRELLIS_DESCRIBE(EpisodePacket, EpisodeId, NovelId, Title, TitleTransitionId, Part, IsLastPart, IsOpen, OpenedAt, ScriptUpdatedAt,
        DataSize, Statistic, Record, LicenseState, LicenseExpiredAt)
};

struct EpisodesPacket
{
    List<EpisodePacket> Episodes;
    int64_t StartIdx = 0;
    int64_t LastIdx = 0;
    bool HasNext = false;

    TRELLIS_DESCRIBE(EpisodesPacket, Episodes, StartIdx, LastIdx, HasNext)
};

struct RentedEpisodesPacket
{
    int RentedEpisodeCount = 0;
    int PageIdx = 0;
    List<EpisodePacket> Episodes;

    TRELLIS_DESCRIBE(RentedEpisodesPacket, RentedEpisodeCount, PageIdx, Episodes)
};

struct RatingPacket
{
    int Rating = -1; // -1 when the reader has not rated.

    TRELLIS_DESCRIBE(RatingPacket, Rating)
};

struct EpisodePageRequest : PageRequest
{
    int64_t NovelId = 0;
    bool IsSortAscending = false;

    TRELLIS_DESCRIBE_DERIVED(EpisodePageRequest, PageRequest, NovelId, IsSortAscending)
};

struct RentedEpisodesRequest
{
    int64_t NovelId = 0;
    int PageIdx = 0;
    bool IsSortAscending = false;

    TRELLIS_DESCRIBE(RentedEpisodesRequest, NovelId, PageIdx, IsSortAscending)
};

struct ReadingPositionRequest
{
    int64_t EpisodeId = 0;
    // Text here, while EpisodeRecordPacket holds its ScriptId as a number, so a value taken from
    // there has to be converted.
    std::string ScriptId; // Decimal digits.
    int64_t OrderId = 0;

    TRELLIS_DESCRIBE(ReadingPositionRequest, EpisodeId, ScriptId, OrderId)
};

struct RateEpisodeRequest
{
    int64_t EpisodeId = 0;
    int Rating = 0;

    TRELLIS_DESCRIBE(RateEpisodeRequest, EpisodeId, Rating)
};

struct LicenseRequest
{
    int64_t EpisodeId = 0;
    // The member has the name of its type, so the type is written with its namespace. Before "::"
    // the lookup passes over data members, so LicenseType::None still finds the enum.
    Network::LicenseType LicenseType = LicenseType::None;

    TRELLIS_DESCRIBE(LicenseRequest, EpisodeId, LicenseType)
};

struct LicensesRequest
{
    Network::LicenseType LicenseType = LicenseType::None;
    // The one LicenseType above applies to the whole list.
    List<int64_t> EpisodeIds;

    TRELLIS_DESCRIBE(LicensesRequest, LicenseType, EpisodeIds)
};

}
