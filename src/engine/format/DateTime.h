#pragma once

#include <compare>
#include <cstdint>
#include <limits>

namespace Trellis
{

// A length of time in ticks of 100 ns. Arithmetic stops at the two extremes instead of overflowing, since they stand for "never".
class TimeSpan
{
public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    static constexpr TimeSpan Zero() { return {}; }
    static constexpr TimeSpan MinValue() { return FromTicks(std::numeric_limits<int64_t>::min()); }
    static constexpr TimeSpan MaxValue() { return FromTicks(std::numeric_limits<int64_t>::max()); }
    static TimeSpan FromMilliseconds(int64_t);
    static TimeSpan FromSeconds(double);
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    static constexpr TimeSpan FromTicks(int64_t ticks)
    {
        TimeSpan span;
        span.m_ticks = ticks;
        return span;
    }

    constexpr int64_t Ticks() const { return m_ticks; }

    // The parts of "d.hh:mm:ss.fff"; all are negative in a negative span.
    constexpr int Days() const { return static_cast<int>(m_ticks / TicksPerDay); }
    constexpr int Hours() const { return static_cast<int>(m_ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(m_ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(m_ticks / TicksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(m_ticks / TicksPerMillisecond % 1000); }

    constexpr double TotalDays() const { return static_cast<double>(m_ticks) / TicksPerDay; }
    constexpr double TotalHours() const { return static_cast<double>(m_ticks) / TicksPerHour; }
    constexpr double TotalMinutes() const { return static_cast<double>(m_ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return static_cast<double>(m_ticks) / TicksPerSecond; }

    TimeSpan operator+(TimeSpan) const;
    TimeSpan operator-(TimeSpan) const;
    TimeSpan operator-() const { return Zero() - *this; }
    auto operator<=>(TimeSpan const&) const = default;

private:
    int64_t m_ticks = 0;
};

struct CalendarTime
{
    int Year = 1970;
    int Month = 1;
    int Day = 1;
    int Hour = 0;
    int Minute = 0;
    int Second = 0;
    int Millisecond = 0;

    bool operator==(CalendarTime const&) const = default;
};

// An instant, with the offset from UTC in which it is shown. Comparisons go by the instant alone. The default is the Unix epoch.
class DateTimeOffset
{
public:
    // In whole milliseconds, like every time that is stored or sent. Both may be asked from any thread.
    static DateTimeOffset UtcNow();
    static DateTimeOffset Now() { return UtcNow().ToLocalTime(); }

    static constexpr DateTimeOffset UnixEpoch() { return {}; }
    static DateTimeOffset FromUnixTimeMilliseconds(int64_t);
    static DateTimeOffset FromUnixTimeSeconds(int64_t);
    static DateTimeOffset FromCalendar(CalendarTime, TimeSpan offset = {});

    int64_t ToUnixTimeMilliseconds() const;
    int64_t ToUnixTimeSeconds() const;

    TimeSpan Offset() const { return m_offset; }
    DateTimeOffset ToOffset(TimeSpan) const;
    DateTimeOffset ToUniversalTime() const { return ToOffset({}); }
    DateTimeOffset ToLocalTime() const;

    // These are as a clock at the offset shows them.
    CalendarTime Calendar() const;
    int DayOfWeek() const; // Sunday is 0.
    TimeSpan TimeOfDay() const;
    DateTimeOffset Date() const { return *this - TimeOfDay(); }

    DateTimeOffset operator+(TimeSpan) const;
    DateTimeOffset operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(DateTimeOffset other) const { return m_sinceEpoch - other.m_sinceEpoch; }
    bool operator==(DateTimeOffset const& other) const { return m_sinceEpoch == other.m_sinceEpoch; }
    auto operator<=>(DateTimeOffset const& other) const { return m_sinceEpoch <=> other.m_sinceEpoch; }

private:
    TimeSpan m_sinceEpoch;
    TimeSpan m_offset;
};

// Moves what Now and UtcNow say, for the whole process and until Shutdown: so tests let rentals and sign-ins run out.
void AdvanceWallClock(TimeSpan);

}
