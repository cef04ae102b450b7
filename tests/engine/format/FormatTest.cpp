/*
 * Checks text formatting, enum reflection and date arithmetic by their visible results. The
 * formatting cases form one table that a single loop runs, so a new case is a new row, while
 * malformed patterns have their own test because they have to throw. Nothing is shared between the
 * tests.
 */
#include "engine/format/Format.h"

#include <gtest/gtest.h>

namespace Trellis
{

namespace
{

// Unnumbered entries count on from the one before: Spring is 0 and Autumn is 6. Fall shares the 6,
// which makes it an alias, and 1 to 4 stay unnamed.
TRELLIS_ENUM(Season, int, None = -1, Spring, Summer = 5, Autumn, Fall = Autumn, );

TEST(Enum, KnowsNamesValuesAndAliases)
{
    EXPECT_EQ(EnumName(Season::Spring), "Spring");
    // An alias prints under the name declared first, yet parsing accepts both names and EnumValues
    // lists the value twice.
    EXPECT_EQ(EnumName(Season::Fall), "Autumn");
    EXPECT_EQ(ToString(static_cast<Season>(3)), "3");
    EXPECT_EQ(ParseEnum<Season>("Fall"), Season::Autumn);
    EXPECT_EQ(ParseEnum<Season>("none"), std::nullopt);
    EXPECT_EQ(ParseEnumIgnoringCase<Season>("none"), Season::None);
    EXPECT_EQ(EnumValues<Season>(), (std::vector{Season::None, Season::Spring, Season::Summer, Season::Autumn, Season::Fall}));
}

TEST(Format, WritesEachKindOfArgument)
{
    auto const evening = DateTimeOffset::FromUnixTimeMilliseconds(1'709'204'645'007).ToOffset(TimeSpan::FromHours(9));
    // Some rows pin down subtle rules. 4.35f is stored slightly below 4.35, so "4.4" needs
    // rounding from its short decimal form. Padding counts characters: the Korean syllable takes
    // three bytes in UTF-8 but gets two spaces at width 3. 90061 seconds are 1 day, 1:01:01, which
    // HH without a day part shows as 25 hours.
    struct Case
    {
        std::string_view Pattern;
        FormatArgument Argument;
        std::string_view Expected;
        Culture In = Culture::Invariant;
    } const cases[] = {
        {"{0}", 4.5f, "4.5"},
        {"{0:N0}", -1234567, "-1,234,567"},
        {"{0:n0}", 999.5, "1,000"},
        {"{0:N2}", 1234, "1,234.00"},
        {"{0:F1}", 4.35f, "4.4"},
        {"{0:F1}", -0.04, "0.0"},
        {"{0:D4}", -12, "-0012"},
        {"{0:00}", 7, "07"},
        {"{0:0,0}", 5, "05"},
        {"{0:#,##0}", 0, "0"},
        {"{0:#,##0}", 120000, "120,000"},
        {"{0:0.0}", 3, "3.0"},
        {"{0:0.##}MB", 1.5, "1.5MB"},
        {"{0:C}", 5900, "₩5,900", Culture::Korean},
        {"{0:C}", 4.99, "$4.99", Culture::UnitedStates},
        {"{0:C}", 1000, "¤1,000.00"},
        {"{0:N0}", "text", "text"},
        {"[{0:N0}]", std::optional<int>(), "[]"},
        {"{{{0}}}", Season::Summer, "{Summer}"},
        {"[{0,3}|{0,-3}]", "별", "[  별|별  ]"},
        {"{0:yyyy.MM.dd HH:mm}", evening, "2024.02.29 20:04"},
        {"{0:yyyyMMddTHHmmssZ}", evening.ToUniversalTime(), "20240229T110405Z"},
        {"{0:M월 d일 (ddd) tt h:mm.fff}", evening, "2월 29일 (목) 오후 8:04.007", Culture::Korean},
        {"{0:yyyy-MM-dd HH:mm:ss}", DateTimeOffset::FromUnixTimeMilliseconds(-1), "1969-12-31 23:59:59"},
        {R"({0:d\.hh\:mm\:ss})", TimeSpan::FromSeconds(90061), "1.01:01:01"},
        {R"({0:HH\:mm\:ss})", TimeSpan::FromSeconds(90061), "25:01:01"},
        {"{0}", TimeSpan::FromSeconds(-90061), "-1.01:01:01"},
    };
    for (auto const& each : cases)
        EXPECT_EQ(Format(each.In, each.Pattern, each.Argument), each.Expected) << each.Pattern;
}

TEST(Format, RefusesWhatItCannotRead)
{
    // The argument is 1.5, so {0:D2} fails for being an integer format and {1} for having no
    // argument.
    for (auto const* const pattern : {"{0", "a } b", "{1}", "{}", "{x}", "{0:D2}", "{0:Q}"})
        EXPECT_THROW(Format(pattern, 1.5), FormatError) << pattern;
}

TEST(DateTime, ComparesInstantsAndDoesNotOverflow)
{
    auto const seoul = DateTimeOffset::FromCalendar({2026, 1, 1, 0, 30}, TimeSpan::FromHours(9));
    EXPECT_EQ(seoul, DateTimeOffset::FromCalendar({2025, 12, 31, 15, 30}));
    // Date() has to be midnight at the offset of +9 hours; midnight in UTC would give 15:30 here.
    EXPECT_EQ(seoul - seoul.Date(), TimeSpan::FromMinutes(30));
    // The lowest 64-bit value has no positive counterpart, so negation must stop at the maximum
    // instead of wrapping.
    EXPECT_EQ(-TimeSpan::MinValue(), TimeSpan::MaxValue());
    EXPECT_EQ(TimeSpan::MinValue() - TimeSpan::FromDays(1), TimeSpan::MinValue());
    EXPECT_GT(DateTimeOffset::FromUnixTimeMilliseconds(INT64_MAX), seoul);
}

}

}
