/*
 * Formats dates and time spans by walking a pattern in runs of equal letters. Expand handles
 * escapes, quotations and "%", and asks a callback for each other run; FormatDate and FormatSpan
 * supply that callback and decide what a letter means. Standard patterns are replaced by full ones
 * before they reach Expand.
 */
#include "engine/format/Patterns.h"

#include <fmt/format.h>

#include <array>
#include <functional>

namespace Trellis::Detail
{

namespace
{

constexpr std::array<std::string_view, 12> monthNames{
    "January", "February", "March", "April", "May", "June", "July", "August", "September", "October", "November", "December"};
constexpr std::array<std::string_view, 7> dayNames{"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
constexpr std::array<std::string_view, 7> koreanDayNames{"일", "월", "화", "수", "목", "금", "토"};

// Gives the text for a run of one letter, or nothing when the letter stands for itself.
using Field = std::function<std::optional<std::string>(char letter, size_t count)>;

std::string Expand(std::string_view pattern, Field const& field)
{
    std::string text;
    while (!pattern.empty())
    {
        auto const letter = pattern[0];
        auto length = std::min(pattern.find_first_not_of(letter), pattern.size());
        // Only the escaped character is taken, however long the run of backslashes. A lone
        // backslash at the end falls through to the field and stands for itself.
        if (letter == '\\' && pattern.size() > 1)
        {
            text += pattern[1];
            length = 2;
        }
        else if (letter == '\'' || letter == '"')
        {
            // Only the same kind of quote closes a quotation, so the other kind may stand inside
            // it. Backslashes mean nothing there.
            auto const end = pattern.find(letter, 1);
            if (end == std::string_view::npos)
                throw FormatError("a quotation in a time pattern is not closed");
            text += pattern.substr(1, end - 1);
            length = end + 1;
        }
        else if (letter != '%')
        {
            // A "%" is dropped, which lets "%d" ask for the day of the month where "d" alone means
            // the short date.
            text += field(letter, length).value_or(std::string(length, letter));
        }
        pattern.remove_prefix(length);
    }
    return text;
}

// The sign is dropped, so a caller that needs one writes it itself. The width is a minimum and
// cuts nothing off.
std::string Padded(int64_t value, size_t width)
{
    return fmt::format("{:0{}}", std::abs(value), width);
}

std::string Fraction(TimeSpan time, size_t digits)
{
    // Padding comes before cutting, since the leading zeros carry the place value: 5000 ticks are
    // "0005000", and "fff" gives "000". Digits are cut off, not rounded, and there are never more
    // than seven.
    return Padded(time.Ticks() % TimeSpan::TicksPerSecond, 7).substr(0, digits);
}

std::string MonthName(int month, size_t count, Culture culture)
{
    if (culture == Culture::Korean)
        return fmt::format("{}월", month);
    // Months count from 1. Three letters give "Mar", more give "March".
    return std::string(monthNames.at(month - 1).substr(0, count == 3 ? 3 : std::string_view::npos));
}

std::string DayName(int day, size_t count, Culture culture)
{
    // Days count from 0 for Sunday. The long Korean name is the short one with an ending, so no
    // text has to be cut inside a multi-byte character.
    if (culture == Culture::Korean)
        return fmt::format("{}{}", koreanDayNames.at(day), count == 3 ? "" : "요일");
    return std::string(dayNames.at(day).substr(0, count == 3 ? 3 : std::string_view::npos));
}

std::string_view ResolveStandard(std::string_view pattern, Culture culture)
{
    // Both lists are indexed by the value of Culture and must keep its order. A new culture needs
    // an entry in each, or at() throws.
    constexpr std::array<std::string_view, 3> dates{"MM/dd/yyyy", "yyyy-MM-dd", "M/d/yyyy"};
    constexpr std::array<std::string_view, 3> datesWithTime{"MM/dd/yyyy HH:mm:ss", "yyyy-MM-dd tt h:mm:ss", "M/d/yyyy h:mm:ss tt"};
    if (pattern == "d")
        return dates.at(static_cast<size_t>(culture));
    if (pattern.empty() || pattern == "G")
        return datesWithTime.at(static_cast<size_t>(culture));
    return pattern;
}

}

std::string FormatDate(DateTimeOffset date, std::string_view pattern, Culture culture)
{
    auto const time = date.Calendar();
    return Expand(ResolveStandard(pattern, culture),
        [&](char letter, size_t count) -> std::optional<std::string>
        {
            switch (letter)
            {
            case 'y': return Padded(count <= 2 ? time.Year % 100 : time.Year, count);
            case 'M': return count <= 2 ? Padded(time.Month, count) : MonthName(time.Month, count, culture);
            case 'd': return count <= 2 ? Padded(time.Day, count) : DayName(date.DayOfWeek(), count, culture);
            case 'H': return Padded(time.Hour, count);
            // Hour 0 gives 11 % 12 + 1 = 12, and hour 13 gives 24 % 12 + 1 = 1.
            case 'h': return Padded((time.Hour + 11) % 12 + 1, count);
            case 'm': return Padded(time.Minute, count);
            case 's': return Padded(time.Second, count);
            case 'f': return Fraction(date.TimeOfDay(), count);
            case 't': return culture == Culture::Korean ? (time.Hour < 12 ? "오전" : "오후") : (time.Hour < 12 ? "AM" : "PM");
            case 'z':
                // Padded loses the sign of both parts, so it is written once in front.
                return fmt::format("{}{}:{}", date.Offset() < TimeSpan::Zero() ? '-' : '+', Padded(date.Offset().Hours(), 2),
                    Padded(date.Offset().Minutes(), 2));
            default: return std::nullopt;
            }
        });
}

std::string FormatSpan(TimeSpan span, std::string_view pattern)
{
    if (pattern.empty() || pattern == "c")
    {
        // The inner patterns are neither empty nor "c", so the recursion ends after one step. Days
        // and fraction appear only when they are not zero, and the sign comes from the whole span.
        return fmt::format("{}{}{}{}", span < TimeSpan::Zero() ? "-" : "", span.Days() != 0 ? FormatSpan(span, "d'.'") : "",
            FormatSpan(span, "hh':'mm':'ss"), span.Ticks() % TimeSpan::TicksPerSecond != 0 ? FormatSpan(span, "'.'fffffff") : "");
    }
    return Expand(pattern,
        [&](char letter, size_t count) -> std::optional<std::string>
        {
            switch (letter)
            {
            case 'd': return Padded(span.Days(), count);
            // The cast cuts off the started hour: 26.5 hours in total give 26.
            case 'H': return Padded(static_cast<int64_t>(span.TotalHours()), count);
            case 'h': return Padded(span.Hours(), count);
            case 'm': return Padded(span.Minutes(), count);
            case 's': return Padded(span.Seconds(), count);
            case 'f': return Fraction(span, count);
            default: return std::nullopt;
            }
        });
}

}
