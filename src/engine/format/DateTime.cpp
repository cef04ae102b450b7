/*
 * Does the arithmetic of time spans and converts instants to and from Unix time and calendar
 * fields. Sums and products are formed in 128 bits and clamped by Saturated, so they end at the
 * extremes instead of wrapping. An instant is kept as UTC ticks since 1970, negative before that,
 * and its offset is added only when calendar fields are read. An atomic shift, shared by the whole
 * process, moves the current time.
 */
#include "engine/format/DateTime.h"

#include "engine/base/Shutdown.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <ctime>

namespace Trellis
{

namespace
{

std::atomic<int64_t> wallClockShift = 0;

TimeSpan Saturated(__int128 ticks)
{
    return TimeSpan::FromTicks(
        static_cast<int64_t>(std::clamp<__int128>(ticks, TimeSpan::MinValue().Ticks(), TimeSpan::MaxValue().Ticks())));
}

// Rounds down where C++ rounds towards zero, for positive divisors. One tick before the epoch
// divides to 0 with a negative remainder and so gives day -1, which is 31 December 1969.
int64_t FloorDivide(int64_t value, int64_t divisor)
{
    return value / divisor - (value % divisor < 0 ? 1 : 0);
}

std::chrono::sys_days DayOf(TimeSpan sinceEpoch)
{
    return std::chrono::sys_days(std::chrono::days(FloorDivide(sinceEpoch.Ticks(), TimeSpan::TicksPerDay)));
}

}

TimeSpan TimeSpan::FromMilliseconds(int64_t milliseconds)
{
    return Saturated(static_cast<__int128>(milliseconds) * TicksPerMillisecond);
}

TimeSpan TimeSpan::FromSeconds(double seconds)
{
    // Converting NaN or a huge double to an integer is undefined, so NaN becomes zero and the rest
    // is clamped first. The bound of 1e19 lies beyond the 64-bit range of about 9.2e18, so
    // infinity still ends at an extreme.
    return std::isnan(seconds) ? Zero() : Saturated(static_cast<__int128>(std::clamp(std::round(seconds * TicksPerSecond), -1e19, 1e19)));
}

TimeSpan TimeSpan::operator+(TimeSpan other) const
{
    return Saturated(static_cast<__int128>(m_ticks) + other.m_ticks);
}

TimeSpan TimeSpan::operator-(TimeSpan other) const
{
    return Saturated(static_cast<__int128>(m_ticks) - other.m_ticks);
}

DateTimeOffset DateTimeOffset::UtcNow()
{
    auto const now = std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now().time_since_epoch());
    // The shift is cut to whole milliseconds, so that the result stays in them: 15,000 ticks move
    // it by 1 ms.
    return FromUnixTimeMilliseconds(now.count() + wallClockShift / TimeSpan::TicksPerMillisecond);
}

DateTimeOffset DateTimeOffset::FromUnixTimeMilliseconds(int64_t milliseconds)
{
    return UnixEpoch() + TimeSpan::FromMilliseconds(milliseconds);
}

DateTimeOffset DateTimeOffset::FromUnixTimeSeconds(int64_t seconds)
{
    return UnixEpoch() + Saturated(static_cast<__int128>(seconds) * TimeSpan::TicksPerSecond);
}

DateTimeOffset DateTimeOffset::FromCalendar(CalendarTime time, TimeSpan offset)
{
    using namespace std::chrono;
    // Surplus hours, minutes and days carry over, so 31 April becomes 1 May. The month must lie
    // between 1 and 12, or the date is unspecified.
    auto const instant = sys_days(year(time.Year) / time.Month / time.Day) + hours(time.Hour) + minutes(time.Minute) + seconds(time.Second)
        + milliseconds(time.Millisecond);
    // The fields are what a clock at the offset shows, so the offset is taken away to find the
    // instant: 12:00 at +2 hours is 10:00 UTC.
    return (FromUnixTimeMilliseconds(instant.time_since_epoch().count()) - offset).ToOffset(offset);
}

int64_t DateTimeOffset::ToUnixTimeMilliseconds() const
{
    return FloorDivide(m_sinceEpoch.Ticks(), TimeSpan::TicksPerMillisecond);
}

int64_t DateTimeOffset::ToUnixTimeSeconds() const
{
    return FloorDivide(m_sinceEpoch.Ticks(), TimeSpan::TicksPerSecond);
}

DateTimeOffset DateTimeOffset::ToOffset(TimeSpan offset) const
{
    auto result = *this;
    result.m_offset = offset;
    return result;
}

DateTimeOffset DateTimeOffset::ToLocalTime() const
{
    std::time_t const seconds = ToUnixTimeSeconds();
    std::tm local{};
    // Asks for the offset at this very instant, since daylight saving time changes it within a
    // year.
    localtime_r(&seconds, &local);
    return ToOffset(TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff)));
}

CalendarTime DateTimeOffset::Calendar() const
{
    std::chrono::year_month_day const date(DayOf(m_sinceEpoch + m_offset));
    auto const time = TimeOfDay();
    return {static_cast<int>(date.year()), static_cast<int>(static_cast<unsigned>(date.month())),
        static_cast<int>(static_cast<unsigned>(date.day())), time.Hours(), time.Minutes(), time.Seconds(), time.Milliseconds()};
}

int DateTimeOffset::DayOfWeek() const
{
    return static_cast<int>(std::chrono::weekday(DayOf(m_sinceEpoch + m_offset)).c_encoding());
}

TimeSpan DateTimeOffset::TimeOfDay() const
{
    // The remainder is negative before the epoch: one hour before it gives -1 hour, which becomes
    // 23:00.
    auto const rest = (m_sinceEpoch + m_offset).Ticks() % TimeSpan::TicksPerDay;
    return TimeSpan::FromTicks(rest < 0 ? rest + TimeSpan::TicksPerDay : rest);
}

DateTimeOffset DateTimeOffset::operator+(TimeSpan span) const
{
    auto result = *this;
    result.m_sinceEpoch = m_sinceEpoch + span;
    return result;
}

void AdvanceWallClock(TimeSpan span)
{
    // Shifts add up: two calls with one hour each move the clock by two.
    wallClockShift += span.Ticks();
    AtShutdown(ShutdownStage::Services, [] { wallClockShift = 0; });
}

}
