#pragma once

#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"

#include <functional>

namespace Plumvine::Screens::SharedTicketUtility
{

// Reports the time that is left, rounded up to whole seconds: at once, then whenever it changes. It ends after reporting zero.
// It follows the wall clock, so late or missing frames do not slow it.
Task<> Timer(TimeSpan time, std::function<void(TimeSpan)> onSecond, CancellationToken);

// Ends when it is worth asking the server for the next free ticket. Where the device's clock has passed the refill time and the
// server's has not, the time left is unknown: it reports none and pauses, so that a caller which fetches and starts again cannot loop.
Task<> WaitForRefill(OwnSharedTicketsModel, std::function<void(std::optional<TimeSpan>)> onSecond, CancellationToken);

// A negative time says that the free tickets are at their maximum.
std::string GetFreeRentalTicketRefillTimeString(std::optional<TimeSpan> remainingTime);

}
