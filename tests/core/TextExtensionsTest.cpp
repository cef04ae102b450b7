/*
 * Checks shortening a label's text to a number of lines, and the line measurements taken from a
 * text layout.
 */
#include "core/extensions/TextExtensions.h"

#include "engine/objects/SceneObject.h"

#include <gtest/gtest.h>

namespace Corvelle
{

TEST(TextExtensions, TruncatesToTheLinesThatAreAllowed)
{
    struct Case
    {
        std::string Source;
        int MaxLines;
        std::string Expected;
    };

    // A syllable is 33.84 wide and the ellipsis about 43, so a line of 200 holds five syllables, or four and the ellipsis.
    Case const cases[] = {
        {"가나다 라마바사", 2, "가나다 라마바사"},
        {"가나다 라마바 사아자", 2, "가나다 라마바 ..."},
        {"가나다라마바사", 1, "가나다 ..."},
        {"가나\n\n\n다", 2, "가나 ..."},
        {"\n가", 1, " ..."},
        {"<color=#fe3967>가나다 라마바</color>", 1, "<color=#fe3967>가나다</color> ..."},
    };
    auto const object = SceneObject::Create("Label");
    auto const label = object->Add<Text>();
    label->SetRichText(true);
    object->SetSizeDelta({200, 200});
    // The first text fits and stays as it is. The others lose whole syllables and trailing line
    // breaks to make room for the ellipsis, which lands behind a closing colour tag, so the markup
    // stays balanced.
    for (auto const& [source, maxLines, expected] : cases)
    {
        label->SetText(source);
        TruncateText(*label, label->GetText(), *object, maxLines);
        EXPECT_EQ(label->GetText(), expected);
        EXPECT_LE(label->Layout().LineCount(), maxLines) << source;
    }
}

TEST(TextExtensions, ALineThatDoesNotExistStandsForTheWholeText)
{
    TextLayout const layout("가나\n다", {});
    // Positions count UTF-16 units, not bytes: two syllables and the line break come first, so the
    // second line runs from 3 to 4.
    EXPECT_EQ(GetLineRange(layout, 1), std::pair(3, 4));
    EXPECT_FLOAT_EQ(GetLineWidth(layout, 0), 2 * GetLineWidth(layout, 1));
    // All three syllables count, and the line break adds no width.
    EXPECT_FLOAT_EQ(GetLineWidth(layout, -1), 3 * GetLineWidth(layout, 1));
    EXPECT_EQ(GetLineWidth(TextLayout(), 0), 0);
}

}
