/*
 * Table tests for pure helper functions: text weight and cutting, name and password rules, rental
 * periods and file sizes. They need no canvas and share no state, so each row stands alone and
 * names its input when it fails.
 */
#include "screens/common/ComponentUtility.h"
#include "screens/common/ContentUtility.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

namespace
{

using namespace ComponentUtility;

TEST(ComponentUtility, WeighsAndCutsWholeCharacters)
{
    struct Case
    {
        std::string Text;
        int Weight;
        int Limit;
        std::string Cut;
    };
    // ASCII letters weigh 1, "é" and Hangul syllables 2, and the emoji 4. A cut never splits a
    // character: in "a😀b" a limit of 3 leaves "a", since 1 + 4 is already too much.
    for (auto const& [text, weight, limit, cut] : std::vector<Case>{{"", 0, 3, ""}, {"abc", 3, 0, ""}, {"a가", 3, 2, "a"}, {"é", 2, 1, ""},
             {"가나다", 6, 5, "가나"}, {"가나다", 6, 6, "가나다"}, {"a😀b", 6, 3, "a"}, {"a😀b", 6, 5, "a😀"}})
    {
        EXPECT_EQ(GetStringLengthByte(text), weight) << text;
        EXPECT_EQ(GetStringByLength(text, limit), cut) << text << " within " << limit;
    }
}

TEST(ComponentUtility, TellsWhichNamesAreAllowed)
{
    struct Case
    {
        std::string Text;
        bool IsNickname;
        bool IsCharacterName;
    };
    for (auto const& [text, isNickname, isCharacterName] :
        std::vector<Case>{{"하루 Kim+", true, true}, {"ㅎㅏ", true, true}, {"하ᆞ·", true, true}, {"하·루", false, false},
            {"haru7", false, true}, {"하루!", false, false}, {"春", false, false}, {"a\xFF", false, false}})
    {
        EXPECT_EQ(IsValidStr(text), isNickname) << text;
        EXPECT_EQ(IsValidCharacterName(text), isCharacterName) << text;
    }

    EXPECT_EQ(RemoveMiddlePoint("a·ㆍb・"), "ab");
    // The exclamation mark and the emoji are dropped before the cut. Then a, b, the dot and 가
    // weigh 1 + 1 + 2 + 2 = 6, which leaves no room for 나.
    EXPECT_EQ(GetValidCharacterName("a!😀b·가나", 6), "ab·가");
}

TEST(ComponentUtility, APasswordNeedsALetterADigitAndASymbol)
{
    EXPECT_TRUE(IsValidPassword("plum-1"));
    // "plum_1" differs from the accepted password only in its underscore, which does not count as
    // a symbol.
    for (auto const* const password : {"plum1234", "1234!!", "plum!!", "plum_1", "plum1가", "가1!"})
        EXPECT_FALSE(IsValidPassword(password)) << password;
}

TEST(ContentUtility, RoundsARentalPeriodUpInItsLargestUnit)
{
    struct Case
    {
        double Hours;
        std::string Unit;
        int Value;
    };
    // The expected months fit 31 days: 364 / 31 is about 11.7 and rounds up to 12. In the same way
    // 400 days are 2 years and 36 hours 2 days, while nothing left or less gives END.
    for (auto const& [hours, unit, value] : std::vector<Case>{{400 * 24, "YEAR", 2}, {365 * 24, "YEAR", 1}, {364 * 24, "MONTH", 12},
             {31 * 24, "MONTH", 1}, {36, "DAY", 2}, {24, "DAY", 1}, {1.5, "TIME", 2}, {0, "END", 0}, {-30, "END", 0}})
    {
        auto const text = ContentUtility::GetRemainingRentalPeriodLocalKey(TimeSpan::FromHours(hours));
        EXPECT_EQ(text.LocalKey, "COMMON_TEXT_RENTAL_PERIOD_" + unit) << hours;
        EXPECT_EQ(text.Value, value) << hours;
    }
}

TEST(ContentUtility, AKilobyteHasAThousandBytes)
{
    EXPECT_EQ(ContentUtility::ByteSizeToKilobyteString(612'400), "612.4KB");
    EXPECT_EQ(ContentUtility::ByteSizeToKilobyteString(0), "0.0KB");
    EXPECT_EQ(ContentUtility::ByteSizeToKilobyteString(-1), "-");
}

}

}
