#pragma once

#include "core/Shared.h"
#include "engine/format/DateTime.h"
#include "models/Pages.h"
#include "models/wallet/TicketTypes.h"

#include <cstdint>
#include <optional>
#include <string>
#include <variant>

namespace Plumvine
{

// Tickets that the reader got for a novel.
struct TicketHistoryModel
{
    std::string Id;
    int64_t NovelId = 0;
    std::string NovelTitle;
    Plumvine::TicketType TicketType = TicketType::None;
    int TicketCount = 0;
    int UsableTicketCount = 0;
    DateTimeOffset CreatedAt;
    std::optional<DateTimeOffset> ExpiredAt;

    Plumvine::TicketCategory TicketCategory() const { return GetTicketCategory(TicketType); }
    bool operator==(TicketHistoryModel const&) const = default;
};

// A ticket that was spent on an episode.
struct TicketUseHistoryModel
{
    std::string Id;
    std::string NovelTitle;
    int EpisodePartNumber = 0;
    std::string EpisodeTitle;
    DateTimeOffset CreatedAt;
    std::variant<Plumvine::TicketType, SharedTicketType> TicketType = Plumvine::TicketType::None;

    Plumvine::TicketCategory TicketCategory() const
    {
        return std::visit([](auto type) { return GetTicketCategory(type); }, TicketType);
    }

    bool operator==(TicketUseHistoryModel const&) const = default;
};

// Shared tickets that the reader got. The type tells the kind of the row; None stands for an unknown one.
struct SharedTicketHistoryModel
{
    std::string Id;
    SharedTicketType TicketType = SharedTicketType::None;
    int TicketCount = 0;
    DateTimeOffset CreatedAt;
    std::optional<DateTimeOffset> ExpiredAt; // Only event tickets run out.

    bool operator==(SharedTicketHistoryModel const&) const = default;
};

using TicketHistoriesModel = NumberedPage<Shared<TicketHistoryModel>>;
using TicketUseHistoriesModel = NumberedPage<Shared<TicketUseHistoryModel>>;

// The last page has no next cursor.
using SharedTicketHistoriesModel = PaginationModel<std::optional<int64_t>, Shared<SharedTicketHistoryModel>>;

}
