/*
 * Holds the bodies that the workshop calls send and receive. Each type lists its fields a second
 * time in its describe macro, so a new field has to be added in both places. The update requests
 * use optional fields together with SkipNull, which lets one type serve several partial changes.
 */
#pragma once

#include "api/novels/EpisodePackets.h"
#include "api/novels/NovelPackets.h"
#include "api/scripts/ScriptPackets.h"
#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/json/JsonRules.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

struct WorkshopEpisodesPacket : EpisodesPacket
{
    List<int> AvailableParts;
    int64_t TotalEpisodeCount = 0;

    TRELLIS_DESCRIBE_DERIVED(WorkshopEpisodesPacket, EpisodesPacket, AvailableParts, TotalEpisodeCount)
};

struct CreatedEpisodePacket
{
    EpisodePacket Episode;
    List<EpisodeScriptPacket> Scripts;

    TRELLIS_DESCRIBE(CreatedEpisodePacket, Episode, Scripts)
};

// CreateNovel in the novel repository fills this by position, so moving a field or adding one in
// between changes what the values there mean.
struct CreateNovelRequest
{
    // The type is written with its namespace because the member bears the same name.
    Plumvine::ContentType ContentType = ContentType::Normal;
    std::string Title;
    Plumvine::Category Category = Category::None;
    std::string Synopsis;
    // All tags in one text, joined with "|".
    std::string Tags;
    int64_t TemplateCoverId = 0;
    bool IsAdultContent = false;

    TRELLIS_DESCRIBE(CreateNovelRequest, ContentType, Title, Category, Synopsis, Tags, TemplateCoverId, IsAdultContent)
};

// In this and the other updates, what is left out stays as it is.
struct UpdateNovelRequest
{
    int64_t NovelId = 0;
    std::optional<std::string> Title;
    std::optional<Plumvine::Category> Category;
    // UpdateNovel sets one of these two at most.
    std::optional<int64_t> CoverId;
    std::optional<int64_t> TemplateCoverId;
    std::optional<std::string> Synopsis;
    std::optional<std::string> Tags;
    std::optional<bool> IsAdultContent;
    std::optional<bool> IsOpen;
    std::optional<bool> IsCompleted;

    // An empty optional is left out of the JSON, while false or an empty text is a value and is
    // sent.
    TRELLIS_JSON(SkipNull())
    TRELLIS_DESCRIBE(
        UpdateNovelRequest, NovelId, Title, Category, CoverId, TemplateCoverId, Synopsis, Tags, IsAdultContent, IsOpen, IsCompleted)
};

struct UpdateNovelSettingPacket : NovelSettingPacket
{
    int64_t NovelId = 0;

    TRELLIS_DESCRIBE_DERIVED(UpdateNovelSettingPacket, NovelSettingPacket, NovelId)
};

struct CoverRequest
{
    int64_t NovelId = 0;
    int64_t CoverId = 0;

    TRELLIS_DESCRIBE(CoverRequest, NovelId, CoverId)
};

struct CreateEpisodeRequest
{
    int64_t NovelId = 0;
    int Part = 0;
    int TitleTransitionId = 0;
    List<EpisodeScriptPacket> Scripts;

    TRELLIS_DESCRIBE(CreateEpisodeRequest, NovelId, Part, TitleTransitionId, Scripts)
};

struct UpdateEpisodeRequest
{
    // Not optional, since it tells which episode the change is for.
    int64_t EpisodeId = 0;
    std::optional<std::string> Title;
    std::optional<int> TitleTransitionId;
    std::optional<bool> IsOpen;
    std::optional<int> Part;

    TRELLIS_JSON(SkipNull())
    TRELLIS_DESCRIBE(UpdateEpisodeRequest, EpisodeId, Title, TitleTransitionId, IsOpen, Part)
};

}
