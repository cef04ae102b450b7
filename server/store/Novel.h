#pragma once

#include "api/novels/NovelPackets.h"
#include "api/workshop/CharacterPackets.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Server
{

using namespace Plumvine::Network;

// Wherever a record has a picture, that is its name below "/pictures/".
struct Upload
{
    int64_t Id = 0;
    std::string Picture;
    DateTimeOffset UpdatedAt;

    TRELLIS_DESCRIBE(Upload, Id, Picture, UpdatedAt)
};

// The views of about one hour.
struct ViewTally
{
    DateTimeOffset At;
    int64_t Count = 0;

    TRELLIS_DESCRIBE(ViewTally, At, Count)
};

// Views of the sample library. They keep their age, so that its rankings show rises and falls however old the state is.
struct SampleViewTally
{
    TimeSpan Age;
    int64_t Count = 0;

    TRELLIS_DESCRIBE(SampleViewTally, Age, Count)
};

struct Novel
{
    int64_t Id = 0;
    std::string UserId;
    std::string Title;
    std::string Synopsis;
    Plumvine::Category Category = Category::None;
    std::string Tags; // Joined by "|".
    int TemplateCoverId = 0; // With 0 the uploaded cover shows.
    std::optional<Upload> Cover;
    bool IsAdultContent = false;
    bool IsOpen = false;
    bool IsCompleted = false;
    bool IsDeleted = false;
    DateTimeOffset OpenedAt;
    DateTimeOffset UpdatedAt;
    NovelPaymentMethod PaymentMethod = NovelPaymentMethod::Free;
    NovelSettingPacket Setting;
    int64_t ViewCount = 0;
    std::vector<ViewTally> RecentViews; // Oldest first.
    std::vector<SampleViewTally> SampleViews;

    TRELLIS_DESCRIBE(Novel, Id, UserId, Title, Synopsis, Category, Tags, TemplateCoverId, Cover, IsAdultContent, IsOpen, IsCompleted,
        IsDeleted, OpenedAt, UpdatedAt, PaymentMethod, Setting, ViewCount, RecentViews, SampleViews)
};

struct Episode
{
    int64_t Id = 0;
    int64_t NovelId = 0;
    int Part = 0;
    std::string Title;
    int TitleTransitionId = 0;
    bool IsOpen = false;
    bool IsDeleted = false;
    DateTimeOffset OpenedAt;
    DateTimeOffset ScriptUpdatedAt;
    int64_t CursorPosition = 0;
    int DataSize = 0;
    std::vector<Upload> Illustrations;
    int64_t ViewCount = 0;
    int64_t RatingSum = 0;
    int64_t RatingCount = 0;

    TRELLIS_DESCRIBE(Episode, Id, NovelId, Part, Title, TitleTransitionId, IsOpen, IsDeleted, OpenedAt, ScriptUpdatedAt, CursorPosition,
        DataSize, Illustrations, ViewCount, RatingSum, RatingCount)
};

struct Character : CharacterFields
{
    int64_t Id = 0;
    std::string UserId;
    int64_t NovelId = 0; // 0 in the author's shared set.
    std::string Picture;
    DateTimeOffset CreatedAt;

    TRELLIS_DESCRIBE_DERIVED(Character, CharacterFields, Id, UserId, NovelId, Picture, CreatedAt)
};

struct Comment
{
    int64_t Id = 0;
    int64_t NovelId = 0;
    int64_t EpisodeId = 0; // 0 for the novel as a whole.
    int64_t ParentId = 0;
    std::string UserId;
    std::string Message;
    DateTimeOffset CreatedAt;
    std::optional<DateTimeOffset> DeletedAt;
    int Likes = 0;
    int Dislikes = 0;
    std::map<std::string, bool> Votes; // By user; true is a like.

    TRELLIS_DESCRIBE(Comment, Id, NovelId, EpisodeId, ParentId, UserId, Message, CreatedAt, DeletedAt, Likes, Dislikes, Votes)
};

}
