#pragma once

#include "models/wallet/TicketTypes.h"

namespace Plumvine
{

// How a novel is sold.
struct NovelSettingModel
{
    struct FreeMethodModel
    {
        int FreeEpisodeCount = 0;

        bool operator==(FreeMethodModel const&) const = default;
    };

    struct RentalMethodModel
    {
        bool IsAvailable = false;
        int CoinsPerTicket = 0;
        int PeriodInDays = 0;

        bool operator==(RentalMethodModel const&) const = default;
    };

    struct PossessionMethodModel
    {
        bool IsAvailable = false;
        int CoinsPerTicket = 0;

        bool operator==(PossessionMethodModel const&) const = default;
    };

    FreeMethodModel FreeMethod;
    RentalMethodModel RentalMethod;
    PossessionMethodModel PossessionMethod;

    static NovelSettingModel EMPTY() { return {}; }

    bool Offers(TicketCategory category) const
    {
        return category == TicketCategory::Rental ? RentalMethod.IsAvailable : PossessionMethod.IsAvailable;
    }

    bool operator==(NovelSettingModel const&) const = default;
};

}
