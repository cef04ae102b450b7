/*
 * A plain value that gathers the texts, counts, state, settings and statistics of one workshop
 * novel, and that lists carry in cursor pages.
 */
#pragma once

#include "core/List.h"
#include "core/Shared.h"
#include "engine/format/DateTime.h"
#include "foundation/enums/ContentEnums.h"
#include "models/Pages.h"
#include "models/episodes/EpisodeModel.h"
#include "models/novels/NovelSettingModel.h"
#include "models/novels/NovelStatisticModel.h"

#include <cstdint>
#include <string>

namespace Plumvine
{

struct WorkshopNovelModel
{
    // Stays -1 in the value that EMPTY returns.
    int64_t Id = -1;
    std::string AuthorNickname;
    std::string PublisherName;
    std::string Title;
    std::string Synopsis;
    // The type is written out in full because the member takes over its name. Before the :: of the
    // initialiser only types and namespaces count, so that one still means the enum.
    Plumvine::Category Category = Category::None;
    List<std::string> HashTags;
    CoverSource Cover;
    int EpisodeCount = 0;
    int PublishedEpisodeCount = 0;
    DateTimeOffset UpdatedAt;
    bool IsCompleted = false;
    NovelPaymentMethod PaymentMethod = NovelPaymentMethod::None;
    NovelSettingModel Setting;
    EpisodePublishInfo Publish;
    NovelStatisticModel Statistic;

    static WorkshopNovelModel EMPTY() { return {}; }

    // A completed novel says so before its title.
    std::string GetTitleString() const;
    std::string GetNicknameWithPublisherNameString() const;

    bool operator==(WorkshopNovelModel const&) const = default;
};

using WorkshopNovelsModel = CursorPage<Shared<WorkshopNovelModel>>;

}
