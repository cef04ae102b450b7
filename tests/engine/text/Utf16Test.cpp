/*
 * Checks conversions between UTF-8, UTF-16 and code points, with lengths and cuts counted in
 * UTF-16 units.
 */
#include "engine/text/Utf16.h"

#include <gtest/gtest.h>

namespace Trellis
{

TEST(Utf16, ConvertsBothWaysAndCountsUnits)
{
    std::string const text = "aé가😀";
    EXPECT_EQ(ToUtf16(text), u"aé가😀");
    EXPECT_EQ(ToUtf8(ToUtf16(text)), text);
    EXPECT_EQ(ToUtf8(ToCodePoints(text)), text);
    EXPECT_EQ(Utf16Length(text), 5);
    EXPECT_TRUE(IsValidUtf8(text + "\uFFFD"));
}

TEST(Utf16, EveryBrokenByteReadsAsOneReplacement)
{
    // Each byte that is no part of a valid sequence becomes its own U+FFFD, be it from a cut
    // sequence, an overlong form, a surrogate or a value above U+10FFFF.
    std::pair<std::string_view, std::u32string_view> const cases[] = {
        {"a\x80z", U"a\uFFFDz"},
        {"\xEA\xB0", U"\uFFFD\uFFFD"},
        {"\xEA\xB0z", U"\uFFFD\uFFFDz"},
        {"\xE0\x80\xAF", U"\uFFFD\uFFFD\uFFFD"},
        {"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD"},
        {"\xF4\x90\x80\x80", U"\uFFFD\uFFFD\uFFFD\uFFFD"},
    };
    for (auto const& [bytes, expected] : cases)
    {
        EXPECT_EQ(ToCodePoints(bytes), expected);
        EXPECT_FALSE(IsValidUtf8(bytes));
    }
    EXPECT_EQ(ToUtf8(std::u16string{0xD83D, u'a'}), "\uFFFDa");
}

TEST(Utf16, ACutNeverSplitsACharacter)
{
    // The emoji fills units 1 and 2, so a limit of 2 would halve it and it is dropped.
    EXPECT_EQ(Utf16Prefix("가😀나", 2), "가");
    EXPECT_EQ(Utf16Prefix("가😀나", 3), "가😀");
    EXPECT_EQ(Utf16Prefix("가", -1), "");
    EXPECT_EQ(TrimWhiteSpace("\u3000 가 나\u00A0\n"), "가 나");
    EXPECT_TRUE(IsEmptyOrWhiteSpace("\u2003\t"));
}

}
