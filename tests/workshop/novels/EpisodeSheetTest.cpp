/*
 * Checks how a workbook becomes script lines and characters, and which cell is named when it
 * cannot. Parse turns a short notation into a workbook with a script sheet and two name sheets,
 * which share the same rows. The parser then yields either an error or the lines with their
 * speakers, and the tests compare these with exact cells, ids and names.
 */
#include "workshop/novels/sheets/EpisodeSheet.h"

#include "engine/base/Ascii.h"
#include "engine/text/RichText.h"
#include "engine/workbook/Workbook.h"
#include "tests/engine/support/Workbooks.h"

#include <gmock/gmock.h>

namespace Plumvine::Workshop::EpisodeSheet
{

namespace
{

// Rows are parted by ";" and cells by ",". A cell that begins with "=" is a number.
std::string Rows(std::string_view table)
{
    std::string xml;
    for (auto const row : Split(table, ';'))
    {
        xml += "<row>";
        // CDATA lets a cell such as "<size=999>" through without breaking the XML. What follows
        // "=" is dropped: the number is 1 in each such cell.
        for (auto const cell : Split(row, ','))
            xml += cell.starts_with('=') ? "<c><v>1</v></c>" : fmt::format("<c t='str'><v><![CDATA[{}]]></v></c>", cell);
        xml += "</row>";
    }
    return xml;
}

SheetParsingResult Parse(std::string const& script, std::string_view names = {})
{
    // The heading takes row 1, so the first row of a script is row 2 in the errors. The sheet is
    // called "script" here but "Script" in the errors, so its case does not matter.
    return ParseExcelSheet(
        Testing::WorkbookOf({{"script", Rows("=heading;" + script)}, {"Background", Rows(names)}, {"Facial", Rows(names)}}));
}

}

TEST(EpisodeSheet, NamesTheFirstWrongCell)
{
    struct Case
    {
        std::string Script;
        std::string Names;
        LocalKey Error;
    };
    // The type "x" is itself wrong, yet the last three cases report the Background sheet, so names
    // are checked before script rows. In the second case the stray text in row 3 is reported and
    // the "x" in row 4 is not reached. A number is harmless in column F but refused in the text
    // column E.
    std::vector<Case> cases{
        {" , ;", "", "WORKSHOP_SHEET_ERROR_NO_ROWS"},
        {"배경;,,,,hello;x", "", {"WORKSHOP_SHEET_ERROR_TYPE_BLANK", "A3"}},
        {"대사 ,Alice,,,hi", "", {"WORKSHOP_SHEET_ERROR_TYPE", "A2", "대사 "}},
        {"<size=999>", "", {"WORKSHOP_SHEET_ERROR_TYPE", "A2", EscapeRichText("<size=999>")}},
        {"대사,,,, ", "", {"WORKSHOP_SHEET_ERROR_TEXT_BLANK", "E2"}},
        {"대사, ,,,hi", "", {"WORKSHOP_SHEET_ERROR_SPEAKER_BLANK", "B2", "hi"}},
        {"배경,,,,,=;대사,Alice,,,=", "", {"WORKSHOP_SHEET_ERROR_CELL_NOT_TEXT", "Script", "E3"}},
        {"x", "1,a;;abc,Rain", {"WORKSHOP_SHEET_ERROR_ID", "Background", "A3"}},
        {"x", ",Rain", {"WORKSHOP_SHEET_ERROR_ID", "Background", "A1"}},
        {"x", "abc, ", {"WORKSHOP_SHEET_ERROR_NAME", "Background", "B1"}},
    };
    for (std::string const name : {"A", "Alice(B)", "Alice()", "Alice!", " Alice"})
        cases.push_back({"대사," + name + ",,,hi", "", {"WORKSHOP_SHEET_ERROR_SPEAKER", "B2", name}});

    for (auto const& [script, names, error] : cases)
    {
        auto const result = Parse(script, names);
        EXPECT_EQ(result.Error, error) << script << " / " << names << ": " << result.Error.value_or("").Value();
        // An error leaves no partial result behind.
        EXPECT_TRUE(result.EpisodeScripts.empty() && result.Characters.empty());
    }
    EXPECT_EQ(ParseExcelSheet(Testing::WorkbookOf({})).Error, LocalKey("WORKSHOP_SHEET_ERROR_SHEET_MISSING", "Script"));
    EXPECT_EQ(ParseExcelSheet(ToBytes("a,b")).Error, LocalKey("WORKSHOP_SHEET_ERROR_NO_WORKBOOK"));
    auto const swollen = Testing::WorkbookOf({{"Script", std::string(Workbook::sizeLimit, ' ')}});
    EXPECT_EQ(ParseExcelSheet(swollen).Error, LocalKey("WORKSHOP_SHEET_ERROR_TOO_LARGE"));
}

TEST(EpisodeSheet, LooksNamesUpExactly)
{
    // Ids and names in the name sheets are trimmed, script cells are not: " Rain " is found as
    // "Rain", but "Rain " in the script is not. Of the rows for Rain the later 9 beats 7, and -1
    // is passed over. 4294967298 is 2^32 + 2 and falls back to 1 instead of being cut to 2.
    // Motions get 101, as there is no sheet for them.
    auto const lines
        = Parse("배경,Rain;배경,rain;배경,Huge;대사,Alice,Rain,Rain,a;대사,Alice,Rain ,,b", "7,Rain; +9 , Rain ;-1,Rain;4294967298,Huge")
              .EpisodeScripts;
    ASSERT_EQ(lines.size(), 5);
    EXPECT_EQ(lines[0].As<BackgroundScriptModel>()->BackgroundId, 9);
    EXPECT_EQ(lines[1].As<BackgroundScriptModel>()->BackgroundId, 1);
    EXPECT_EQ(lines[2].As<BackgroundScriptModel>()->BackgroundId, 1);
    EXPECT_EQ(lines[3].As<CharacterScriptModel>()->FacialId, 9);
    EXPECT_EQ(lines[3].As<CharacterScriptModel>()->MotionId, 101);
    EXPECT_EQ(lines[4].As<CharacterScriptModel>()->FacialId, 101);
}

TEST(EpisodeSheet, TellsSpeakersApartByTheirCells)
{
    auto const result
        = Parse("대사,Alice,,,a;대사,Alice(Bob),,,b;대사,Alice (Bob),,,c;대사,나레이션 ,,,d;대사,Alice,,,e;대사,나레이션,,,f");
    // New speakers get ids from -1 downwards in order of appearance. The last figure goes by name:
    // Alice and Alice(Bob) share 1, while "Alice " with its space is another name and gets 2.
    // "나레이션" counts as the narrator only when it is exact.
    EXPECT_THAT(result.Characters,
        testing::ElementsAre(SheetCharacter{"Alice", "Alice", "", -1, 1}, SheetCharacter{"Alice(Bob)", "Alice", "Bob", -2, 1},
            SheetCharacter{"Alice (Bob)", "Alice ", "Bob", -3, 2}, SheetCharacter{"나레이션 ", "나레이션 ", "", -4, 3}));
}

}
