/*
 * Lays out short texts and compares lines, glyphs, carets and sizes with values worked out from
 * the font's proportions. Tests of wrapping go through ShownLines, which turns glyphs back into
 * letters, while tests of rich text and fonts look at the glyphs themselves through GlyphsOf. The
 * expected numbers rest on the default font size of 36 and on the line height that Box sets.
 */
#include "engine/text/TextLayout.h"

#include "engine/storage/Files.h"
#include "engine/text/FontLibrary.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf16.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Trellis
{

namespace
{

using Strings = std::vector<std::string>;

// Advance of a Hangul syllable at font size 36, which is 33.84: five take 169.2 and fit a width of
// 200, six take 203.04 and do not.
constexpr float syllable = 36 * 0.94f;

TextLayoutSettings Box(float width, float height = TextLayoutSettings::unlimited)
{
    return {.LineHeight = 56, .Extents = {width, height}};
}

std::vector<PlacedGlyph> GlyphsOf(TextLayout const& layout)
{
    std::vector<PlacedGlyph> glyphs;
    for (auto const& line : layout.Lines())
        layout.AppendGlyphs(line, glyphs);
    return glyphs;
}

// The letters that each line shows, without its blanks.
Strings ShownLines(std::string_view text, TextLayoutSettings const& settings)
{
    Strings lines;
    TextLayout const layout(text, settings);
    for (auto const& line : layout.Lines())
    {
        std::vector<PlacedGlyph> glyphs;
        layout.AppendGlyphs(line, glyphs);
        auto& shown = lines.emplace_back();
        // A cut line ends in three dot glyphs, which are left out here and stand as one … in the
        // result. Character counts UTF-16 units, so the size of the prefix up to it gives the byte
        // where the letter starts.
        for (auto const& glyph : std::span(glyphs).first(glyphs.size() - (line.EndsInEllipsis ? 3 : 0)))
            AppendUtf8(shown, ToCodePoints(text.substr(Utf16Prefix(text, glyph.Character).size())).front());
        shown += line.EndsInEllipsis ? "…" : "";
    }
    return lines;
}

}

TEST(TextLayout, WrapsAtBlanksAndSplitsOnlyWordsWiderThanTheLine)
{
    // A word too wide for a line first moves to a new line and is split there, so 가 stands alone
    // before 나다라마바. Han characters may part without a blank, a no-break space holds its neighbours
    // together, and a final line break opens an empty line.
    std::pair<std::string_view, Strings> const cases[] = {
        {"", {""}},
        {"가나다 라마바 사", {"가나다", "라마바사"}},
        {"가나다라마      바", {"가나다라마", "바"}},
        {"가 나다라마바사아", {"가", "나다라마바", "사아"}},
        {"가\r\n\n나\n", {"가", "", "나", ""}},
        {"가나 다\u00A0라마바", {"가나", "다\u00A0라마바"}},
        {"가 日本語日本語", {"가日本語日", "本語"}},
    };
    for (auto const& [text, lines] : cases)
        EXPECT_EQ(ShownLines(text, Box(200)), lines) << text;
    EXPECT_EQ(ShownLines("가나", Box(0)), (Strings{"가", "나"}));
}

TEST(TextLayout, ALineLimitFillsTheLastLineAndEndsItInDots)
{
    auto settings = Box(200);
    settings.MaxLines = 2;
    EXPECT_EQ(ShownLines("가나다 라마바 \n", settings), (Strings{"가나다", "라마바"}));
    // By the usual wrapping the second line would end after 마바, but the last permitted line is
    // filled letter by letter as far as the dots leave room.
    EXPECT_EQ(ShownLines("가나다라 마바 사아자차", settings), (Strings{"가나다라", "마바사아…"}));
    EXPECT_EQ(ShownLines("가\n나\n다", settings), (Strings{"가", "나…"}));
    EXPECT_EQ(TextLayout::PreferredHeight("가\n나\n다", settings), 112);

    settings.Wraps = false;
    EXPECT_EQ(ShownLines("가나다라마바사", settings), Strings{"가나다라…"});
    EXPECT_LE(TextLayout("가나다라마바사", settings).Size().X, 200);
}

TEST(TextLayout, PlacesLinesByTheirHeightAndAlignment)
{
    auto settings = Box(400, 200);
    settings.Align = TextAlign::Right;
    TextLayout const layout("가나\n다", settings);
    // Two lines of 56 leave 88 of the height 200, half of it above the text. The font's own height
    // of 1.15 × 36 is centred in its line, and the ascent leads down to the baseline: 44 + 7.3 +
    // 33.12 = 84.42, negative because y points up.
    EXPECT_FLOAT_EQ(layout.Lines()[0].Baseline, -(44 + (56 - 1.15f * 36) / 2 + 0.92f * 36));
    EXPECT_FLOAT_EQ(layout.Lines()[1].Baseline, layout.Lines()[0].Baseline - 56);
    EXPECT_NEAR(layout.Lines()[1].Box.X, 400 - syllable, 0.01f);

    settings.LineSpacing = 1.5f;
    settings.LetterSpacing = 4;
    // LineSpacing scales the step from one line to the next but not the last line: 56 × 1.5 + 56.
    EXPECT_EQ(TextLayout::PreferredHeight("가나\n다", settings), 84 + 56);
    EXPECT_EQ(TextLayout::PreferredWidth("가나\n다", settings), std::ceil(2 * syllable + 8));
    EXPECT_EQ(TextLayout::PreferredHeight("", settings), 56);
}

TEST(TextLayout, BestFitShrinksNoFurtherThanNeededOrAllowed)
{
    auto settings = Box(200, 56);
    settings.MinFontSize = 20;
    EXPECT_EQ(TextLayout("가나다", settings).FittedFontSize(), 36);
    // Seven syllables take 197.4 at size 30 but 203.98 at size 31.
    EXPECT_FLOAT_EQ(TextLayout("가나다라마바사", settings).FittedFontSize(), 30);
    EXPECT_FLOAT_EQ(TextLayout(std::string(200, 'x'), settings).FittedFontSize(), 20);

    settings.Extents.Y = 112;
    // Room for a second line does not help while the single word may not be split.
    EXPECT_FLOAT_EQ(TextLayout("가나다라마바사", settings).FittedFontSize(), 30);
    settings.SplitsWords = true;
    EXPECT_FLOAT_EQ(TextLayout("가나다라마바사", settings).FittedFontSize(), 36);
}

TEST(TextLayout, CaretsStandBetweenWholeLetters)
{
    TextLayout const layout("가e\u0301😀\n나", Box(400));
    EXPECT_EQ(layout.NextIndex(1), 3);
    EXPECT_EQ(layout.NextIndex(3), 5);
    EXPECT_EQ(layout.PreviousIndex(5), 3);
    EXPECT_EQ(layout.NextIndex(7), 7);
    // Indices 2 and 4 are left out because they lie inside a letter: the accent belongs to e, and
    // the emoji takes units 3 and 4. Index 5 is the end of the first line, 6 the start of the
    // second.
    for (auto const index : {0, 1, 3, 5, 6, 7})
        EXPECT_EQ(layout.IndexAt(layout.CaretAt(index).Center() + Vec2{3, 0}), index);
    EXPECT_EQ(layout.IndexAt({999, 50}), 5);
    EXPECT_EQ(layout.IndexAt({-5, -999}), 6);
}

TEST(RichText, TagsNestAndChangeColourAndSize)
{
    TextLayout const layout("<color=#ff0000>가<size=72><color=#00ff0080>나</color>다</size></color>라", Box(400));
    auto const glyphs = GlyphsOf(layout);
    ASSERT_EQ(glyphs.size(), 4);
    EXPECT_EQ(glyphs[0].Colour, Color::FromRgb(0xFF0000));
    EXPECT_EQ(glyphs[1].Colour, Color::FromBytes(0, 255, 0, 128));
    EXPECT_EQ(glyphs[2].Colour, glyphs[0].Colour);
    EXPECT_EQ(glyphs[3].Colour, std::nullopt);
    // Sizes 36, 72, 72 and 36 make six syllable widths. The larger font adds its extra height,
    // 1.15 × (72 − 36), to the line height.
    EXPECT_NEAR(layout.Size().X, 6 * syllable, 0.01f);
    EXPECT_FLOAT_EQ(layout.Size().Y, 56 + 1.15f * 36);

    auto cut = Box(120);
    cut.MaxLines = 1;
    EXPECT_EQ(GlyphsOf(TextLayout("<color=#ff0000>가나다라마바사</color>", cut)).back().Colour, Color::FromRgb(0xFF0000));
}

TEST(RichText, StrayAndEscapedTagsShowAsText)
{
    for (std::string const text : {"<color=red>a", "a</size>", "<b>a</b>", "<color=x>a</color>", "<size=99999>a</size>", "<<>", "<color="})
        EXPECT_EQ(ShownLines(text, {}), Strings{text});

    // Unescaped, the closing tag would end the yellow early and the size tags would vanish from
    // the shown letters.
    std::string const written = "</color><size=90>a</size>";
    auto const shown = "<color=yellow>" + EscapeRichText(written) + "</color>";
    EXPECT_EQ(ShownLines(shown, {}), Strings{written});
    EXPECT_EQ(GlyphsOf(TextLayout(shown, {})).back().Colour, Color::Parse("yellow"));
    EXPECT_EQ(ShownLines(written, {.IsRichText = false}), Strings{written});
}

TEST(FontLibrary, OtherFontsStandInForMissingCharacters)
{
    auto const glyphs = GlyphsOf(TextLayout("가ő😀\U0010FFFD\xFF", {}));
    ASSERT_EQ(glyphs.size(), 5);
    EXPECT_NE(glyphs[1].Face, glyphs[0].Face);
    EXPECT_NE(glyphs[1].Index, 0);
    EXPECT_TRUE(glyphs[2].Face->Rasterise(glyphs[2].Index, 36, 0).IsColoured);
    EXPECT_EQ(glyphs[3].Face, glyphs[0].Face);
}

TEST(FontLibrary, TheWholeClusterDecidesOnTheEmojiFont)
{
    // U+FE0F asks for the coloured form and U+FE0E for the plain one. Without either, the
    // character's own default decides, so ☕ is coloured and ♥ is not.
    std::pair<std::string, bool> const cases[] = {{"❤\uFE0F", true}, {"☕", true}, {"⚡", true}, {"1\uFE0F\u20E3", true}, {"☝🏽", true},
        {"❤\uFE0F\u200D🔥", true}, {"🇰🇷", true}, {"♥", false}, {"★", false}, {"1", false}, {"☕\uFE0E", false}};
    for (auto const& [cluster, isColoured] : cases)
    {
        SCOPED_TRACE(cluster);
        auto const glyphs = GlyphsOf(TextLayout("2" + cluster + "3", {}));
        ASSERT_EQ(glyphs.size(), 3);
        EXPECT_NE(glyphs[1].Index, 0);
        EXPECT_EQ(glyphs[1].Face->Rasterise(glyphs[1].Index, 36, 0).IsColoured, isColoured);
        EXPECT_EQ(glyphs[2].Face, glyphs[0].Face);
    }
}

TEST(FontLibrary, ABrokenFileIsReportedOnce)
{
    Testing::LogCapture const log;
    auto const path = Paths::Data() / "broken.ttf";
    Files::WriteText(path, "no font");
    EXPECT_EQ(FontLibrary::Get().Open(path), nullptr);
    // The second attempt gives null again but adds no line to the log, so the failure has to be
    // remembered.
    EXPECT_EQ(FontLibrary::Get().Open(path), nullptr);
    EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr("broken.ttf")));
}

}
