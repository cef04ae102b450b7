#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"
#include "engine/format/DateTime.h"

#include <vector>

namespace Plumvine
{

TRELLIS_ENUM(TicketUseMethod, int, None, Individual, General, PremiumPass);

struct ServerSettingModel
{
    Plumvine::TicketUseMethod TicketUseMethod = TicketUseMethod::None;
    bool UseFreeTicket = false;
    int MaxFreeRentalTicketCount = 0;
    TimeSpan FreeRentalTicketRefillTime; // For one ticket; the server may send 0.
    int AuthorSettleStandardPoint = 0;
    int AuthorSettleStandardPrice = 0;
    int MinAuthorSettlePoint = 0;

    // The arguments of the numbered guide lines on the settlement screen.
    std::vector<int> GetAdjustmentParams(int line) const
    {
        if (line == 1)
            return {AuthorSettleStandardPoint, AuthorSettleStandardPrice};
        return line == 2 ? std::vector{MinAuthorSettlePoint} : std::vector<int>();
    }

    bool operator==(ServerSettingModel const&) const = default;
};

}
