/*
 * Builds small workbooks in memory and checks what is read from them, refused or saved again.
 * FirstCell covers single cells by wrapping the given markup in a sheet of one row, while the
 * other tests pack sheets or whole archives themselves. Rows and columns count from 1, and changes
 * made through the pointer from FindSheet go into the bytes that Save returns.
 */
#include "engine/workbook/Workbook.h"

#include "engine/text/Utf16.h"
#include "tests/engine/support/Workbooks.h"

#include <gmock/gmock.h>

namespace Trellis
{

using testing::ContainsRegex;
using testing::ElementsAre;
using testing::HasSubstr;
using Testing::WorkbookOf;

namespace
{

std::string FirstCell(std::string_view cell, std::string_view sharedItems = {})
{
    Workbook workbook(WorkbookOf({{"S", fmt::format("<row>{}</row>", cell)}}, sharedItems));
    // The sheet is called "S", so this also relies on names being found whatever their case.
    return workbook.FindSheet("s")->GetStringCellValue(1, 1);
}

}

TEST(Workbook, ReadsEveryFormOfAStringItem)
{
    // Phonetic text in rPh is left out, and of AlternateContent the Fallback counts. An escape
    // such as _x000A_ stands for one UTF-16 unit: _x005F_ is an underscore, so _x005F_x000A_ reads
    // as the text _x000A_, and two surrogate escapes join into one emoji. An escape spread over
    // two runs stays as it is.
    for (auto const& [item, text] : std::initializer_list<std::pair<std::string, std::string>>{
             {"<t>비</t>", "비"},
             {"<t/>", ""},
             {"", ""},
             {"<t xml:space='preserve'>  a\n</t>", "  a\n"},
             {"\n <r><rPr><b/></rPr><t>a</t></r>\n <r><t> </t></r><r><t>b</t></r>\n", "a b"},
             {"<t>a</t><r><t>b</t></r>", "ab"},
             {"<r><t>a</t></r><mc:AlternateContent><mc:Choice><r><t>x</t></r></mc:Choice><mc:Fallback><r><t>b</t></r></mc:Fallback>"
              "</mc:AlternateContent>",
                 "ab"},
             {"<t>東京</t><rPh sb='0' eb='2'><t>トウキョウ</t></rPh><phoneticPr fontId='1'/>", "東京"},
             {"<t> <![CDATA[<b>]]><!-- note -->&amp;&#10;&#xAC00;</t>", " <b>&\n가"},
             {"<t>a_x000D_\nb_x0009_</t>", "a\r\nb\t"},
             {"<t>_x005F_x000A_ _xd83d__xDE00_ _x12_ _x00G0_ _x</t>", "_x000A_ 😀 _x12_ _x00G0_ _x"},
             {"<r><t>_x00</t></r><r><t>41_</t></r>", "_x0041_"},
             {"<t>_xD83D_\xFF</t>", "\uFFFD\uFFFD"},
         })
    {
        EXPECT_EQ(FirstCell("<c t='inlineStr'><is>" + item + "</is></c>"), text) << item;
        // Index 1, with blanks around it, must pick the second item and not "other".
        EXPECT_EQ(FirstCell("<c t='s'><v> 1 </v></c>", "<si><t>other</t></si>\n<si>" + item + "</si>"), text) << item;
    }
}

TEST(Workbook, TellsTextsFromBlanksAndOtherValues)
{
    EXPECT_EQ(FirstCell("<c t='str'><f>B1&amp;C1</f><v> a_x000A_b</v></c>"), " a\nb");
    // With t='str' an empty v is an empty text, whereas a missing v leaves the formula without a
    // result and belongs to the list below, as does a shared index that has no item.
    for (auto const* const blank :
        {"", "<c s='3'/>", "<c t='n'><v>\n</v></c>", "<c t='s'/>", "<c t='str'><f>\"\"</f><v/></c>", "<c r='B1'><v>1</v></c>"})
        EXPECT_EQ(FirstCell(blank), "") << blank;
    for (auto const* const other : {"<c><v>100</v></c>", "<c t='b'><v>1</v></c>", "<c t='e'><v>#N/A</v></c>",
             "<c t='d'><v>2024-01-01</v></c>", "<c><f>B1</f><v/></c>", "<c t='str'><f>B1</f></c>", "<c t='s'><v>0</v></c>"})
        EXPECT_THROW(FirstCell(other), CellIsNotText) << other;
}

TEST(Workbook, PlacesRowsAndCellsThatDoNotTellTheirPlace)
{
    // A row without a number follows the one before unless its cells name a row: 3, then 4, then 9
    // because of B9, then 10. Cells go on in the same way, from Z4 to AA4 and AB4, which is column
    // 28.
    Workbook workbook(WorkbookOf({{"S",
        "<row r='1048576'/><row r='3'/><row><c r='Z4'/><c><v>7</v></c><c t='str'><v>x</v></c></row>"
        "<row><c r='B9'/></row><row/>"}}));
    auto const& sheet = *workbook.FindSheet("S");
    EXPECT_THAT(sheet.StoredRows(), ElementsAre(3, 4, 9, 10, 1048576));
    EXPECT_EQ(sheet.GetStringCellValue(4, 28), "x");
    EXPECT_THAT([&] { sheet.GetStringCellValue(4, 27); }, testing::Throws<CellIsNotText>(testing::Field(&CellIsNotText::Cell, "AA4")));
    EXPECT_EQ(Worksheet::GetExcelColumnName(702), "ZZ");
    EXPECT_EQ(Worksheet::GetExcelColumnName(703), "AAA");
}

TEST(Workbook, FindsItsPartsHoweverTheyAreNamedAndEncoded)
{
    auto const sheet = ToUtf16("\uFEFF<x:worksheet xmlns:x='m'><x:sheetData><x:row><x:c t='inlineStr'><x:is><x:t>비</x:t></x:is></x:c>"
                               "</x:row></x:sheetData></x:worksheet>");
    // The bytes keep the machine's own order, which the leading U+FEFF tells the reader.
    auto const* const units = reinterpret_cast<uint8_t const*>(sheet.data());
    // Targets are relative to book/, the folder of the main part. They must meet their entry
    // despite differences in case, slashes, percent escapes and surrounding blanks, and a climb
    // above the root ends at the root.
    for (auto const& [target, entry] : std::initializer_list<std::pair<std::string, std::string>>{
             {"../data/my%20sheet.xml", "Data\\My Sheet.xml"},
             {"/시트.xml", "%EC%8B%9C%ED%8A%B8.xml"},
             {" sheets\\one.xml ", "/book/sheets/one.xml"},
             {"../../one.xml", "./one.xml"},
         })
    {
        Workbook workbook(ZipArchive::Pack({
            {"_rels/.rels", ToBytes("<Relationships><Relationship Type='strict/officeDocument' Target='/book/main.xml'/></Relationships>")},
            {"book/main.xml", ToBytes("<x:workbook><x:sheets><x:sheet name='_x0053_CRIPT' sheetId='9' q:id='b'/></x:sheets></x:workbook>")},
            {"book/_rels/main.xml.rels", ToBytes("<Relationships><Relationship Id='b' Target='" + target + "'/></Relationships>")},
            {entry, Bytes(units, units + 2 * sheet.size())},
        }));
        EXPECT_EQ(workbook.FindSheet("Script")->GetStringCellValue(1, 1), "비") << target;
        EXPECT_EQ(workbook.FindSheet("Motion"), nullptr);
    }
}

TEST(Workbook, RefusesWhatIsBrokenOrGrowsWithoutBounds)
{
    auto cut = WorkbookOf({{"S", ""}});
    cut.resize(cut.size() / 2);
    for (auto const& file : {Bytes(), ToBytes("a,b"), cut, ZipArchive::Pack({{"xl/workbook.xml", ToBytes("<document/>")}})})
        EXPECT_THROW(Workbook{file}, WorkbookError);
    // The last case fails because the row without a number has already taken number 1.
    for (auto const* const rows : {"<row>", "<row r='0'/>", "<row r='99999999999'/>", "<row/><row r='1'/>"})
        EXPECT_THROW(Workbook(WorkbookOf({{"S", rows}})).FindSheet("S"), WorkbookError) << rows;

    EXPECT_THROW(Workbook(WorkbookOf({{"S", std::string(Workbook::sizeLimit, ' ')}})).FindSheet("S"), WorkbookTooLarge);

    // The file holds this item of 1 MiB once, but its readings add up towards the limit, so 40 of
    // them must run into it.
    Workbook repeats(WorkbookOf({{"S", "<row><c t='s'><v>0</v></c></row>"}}, "<si><t>" + std::string(1 << 20, 'a') + "</t></si>"));
    auto const readOften = [&]
    {
        for (auto count = 0; count < 40; ++count)
            repeats.FindSheet("S")->GetStringCellValue(1, 1);
    };
    EXPECT_THROW(readOften(), WorkbookTooLarge);
}

TEST(Workbook, SavesWhatWasWrittenAndKeepsTheRest)
{
    // "100" must come back as text and not as a number, and _x0041_ must be escaped on saving, or
    // it would read back as A.
    std::vector<std::string> const texts{"100", " <a> & _x0041_\r\n\x01😀"};
    Workbook workbook(WorkbookOf({{"S", "<row r='2'><c r='C2'><v>1</v></c></row><row r='3'/>"}, {"Other", "<!-- as it came -->"}}));
    auto& sheet = *workbook.FindSheet("S");
    // Replaces the whole row: C2 held a number, which would throw when read as text, and is empty
    // afterwards.
    sheet.SetRow(2, texts);
    sheet.SetRow(1, {"first"});
    sheet.AddJpeg(1, 3, ToBytes("one"));
    sheet.AddJpeg(2, 3, ToBytes("two"));
    sheet.Protect();
    auto const file = workbook.Save();

    Workbook again(file);
    EXPECT_EQ(again.FindSheet("S")->GetStringCellValue(2, 1), texts[0]);
    EXPECT_EQ(again.FindSheet("S")->GetStringCellValue(2, 2), texts[1]);
    EXPECT_EQ(again.FindSheet("S")->GetStringCellValue(2, 3), "");

    ZipArchive archive(file, Workbook::sizeLimit);
    auto const part = [&](std::string_view name) { return std::string(AsText(archive.Read(name).value_or(Bytes()))); };
    // The spreadsheet format prescribes this order of elements, and the rows must ascend although
    // row 1 was set after row 2.
    EXPECT_THAT(part("xl/S.xml"), ContainsRegex("r=\"1\".*r=\"2\".*r=\"3\".*</sheetData><sheetProtection .*<pageMargins/><drawing "));
    EXPECT_THAT(part("xl/Other.xml"), HasSubstr("<!-- as it came -->"));
    // Anchors count from zero, so the picture at row 2, column 3 runs from column 2, row 1 to
    // column 3, row 2.
    EXPECT_THAT(part("xl/drawings/drawing1.xml"), ContainsRegex("<from><col>2<[^w]*w>1</row>.*<to><col>3<[^w]*w>2</row>.*embed=\"rId2\""));
    EXPECT_THAT(part("xl/drawings/_rels/drawing1.xml.rels"), ContainsRegex("\"rId2\"[^>]*Target=\"../media/image2.jpeg\""));
    EXPECT_EQ(part("xl/media/image2.jpeg"), "two");
    EXPECT_THAT(part("[Content_Types].xml"), HasSubstr("/xl/media/image2.jpeg"));
}

}
