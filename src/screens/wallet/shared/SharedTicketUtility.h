#pragma once

#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"

#include <functional>

namespace Plumvine::Screens::SharedTicketUtility
{

using ShowTime = std::function<void(std::optional<TimeSpan>)>;

// Reports the time that is left, rounded up to whole seconds: at once, then whenever it changes. It ends after reporting zero.
// It follows the wall clock, so late or missing frames do not slow it.
Task<> Timer(TimeSpan time, std::function<void(TimeSpan)> onSecond, CancellationToken);

// Ends when it is worth asking the server for the next free ticket. A negative time means that the device's clock is ahead of the
// server's: it then reports no time and pauses, so that a caller which fetches and waits again cannot flood the server.
Task<> WaitForRefill(TimeSpan remainingTime, ShowTime, CancellationToken);

// The same for a view of the owned tickets. While they are at their maximum it reports a negative time and never calls back.
Task<> WatchRefill(OwnSharedTicketsModel, int maxFreeTicketCount, ShowTime, Callback<> onRefilled, CancellationToken);

// A negative time says that the free tickets are at their maximum.
std::string GetFreeRentalTicketRefillTimeString(std::optional<TimeSpan> remainingTime);

}
