#include "workshop/editor/common/EpisodeScriptMessageCalculator.h"

#include <gtest/gtest.h>

namespace Plumvine::Workshop::EpisodeScriptMessageCalculator
{

TEST(EpisodeScriptMessageCalculator, AllowsThreeLinesOfWhichTheLastIsShort)
{
    struct Case
    {
        std::u16string Text;
        char16_t Typed;
        bool IsAccepted;
    };
    for (auto const& [text, typed, isAccepted] : std::vector<Case>{
             {u"a\n" + std::u16string(40, u'가'), u'나', true},
             {u"a\nb", u'\n', true},
             {u"a\nb\n", u'\n', false},
             {u"a\nb\n" + std::u16string(25, u'가'), u'나', true},
             {u"a\nb\n" + std::u16string(26, u'가'), u'나', false},
             {u"a\nb\nc\n", u'd', false},
         })
    {
        EXPECT_EQ(OnValidateInput(text, 0, typed), isAccepted ? typed : 0) << text.size();
    }
}

TEST(EpisodeScriptMessageCalculator, FitsAFullLineIntoTheWidth)
{
    EXPECT_EQ(CalculateSize(600, 1.14f), (Size{26, 676}));
    EXPECT_EQ(CalculateSize(0, 1.14f), Size());
}

}
