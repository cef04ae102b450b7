#include "screens/wallet/shared/SharedTicketUtility.h"

#include "api/Quietly.h"
#include "engine/tasks/Frame.h"
#include "ui/UIService.h"

#include <algorithm>
#include <cmath>

namespace Plumvine::Screens::SharedTicketUtility
{

namespace
{

constexpr double shortestPauseSeconds = 5;
constexpr double longestPauseSeconds = 60;

TimeSpan InWholeSeconds(TimeSpan time)
{
    return TimeSpan::FromSeconds(std::ceil(std::max(time.TotalSeconds(), 0.0)));
}

}

Task<> Timer(TimeSpan time, std::function<void(TimeSpan)> onSecond, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const end = DateTimeOffset::UtcNow() + time;
    auto shown = InWholeSeconds(time);
    onSecond(shown);
    while (shown > TimeSpan::Zero())
    {
        co_await Frame::Update(token);
        if (auto const left = InWholeSeconds(end - DateTimeOffset::UtcNow()); left != shown)
            onSecond(shown = left);
    }
    token.ThrowIfCancelled();
}

Task<> WaitForRefill(TimeSpan remainingTime, ShowTime showTime, CancellationToken token)
{
    if (remainingTime >= TimeSpan::Zero())
        return Timer(remainingTime, std::move(showTime), std::move(token));
    showTime(std::nullopt);
    // A pause as long as the ticket is overdue doubles from one try to the next.
    auto const pause = std::clamp(-remainingTime.TotalSeconds(), shortestPauseSeconds, longestPauseSeconds);
    return Timer(TimeSpan::FromSeconds(pause), [](TimeSpan) {}, std::move(token));
}

Task<> WatchRefill(OwnSharedTicketsModel tickets, int maxFreeTicketCount, ShowTime showTime, Callback<> onRefilled, CancellationToken token)
{
    auto const remainingTime = tickets.GetRemainingFreeRentalTicketRefillTime();
    auto const isDue = tickets.NextFreeRentalTicketRefillTime && tickets.FreeRentalTicketCount < maxFreeTicketCount;
    if (remainingTime < TimeSpan::Zero() && !isDue)
    {
        showTime(remainingTime);
        co_return;
    }
    co_await WaitForRefill(remainingTime, showTime, token);
    for (;;) // A newer count restarts it. Until one can be had, it asks now and then.
    {
        Network::WebServiceHelper::Quietly([&] { onRefilled(); });
        co_await Timer(TimeSpan::FromSeconds(longestPauseSeconds), [](TimeSpan) {}, token);
    }
}

std::string GetFreeRentalTicketRefillTimeString(std::optional<TimeSpan> remainingTime)
{
    if (!remainingTime)
        return "--:--:--";
    if (*remainingTime < TimeSpan::Zero())
        return UIService::GetString("COMMON_TEXT_MAX_FREE_TICKET");
    return UIService::GetString("COMMON_TEXT_CHARGING_FREE_TICKET", *remainingTime);
}

}
