/*
 * Reads and edits one sheet directly in its XML tree. The constructor numbers the stored rows in
 * m_rows; reads then look a row up there and walk its cells, while SetRow keeps the map and the
 * tree in step. New children of the sheet go through AddInSchemaOrder. A picture needs a chain of
 * links: the sheet's drawing element refers to a drawing part, which in turn refers to the image
 * part.
 */
#include "engine/workbook/Worksheet.h"

#include "engine/base/Ascii.h"
#include "engine/workbook/OfficeXml.h"
#include "engine/workbook/Workbook.h"

#include <fmt/format.h>

#include <array>

namespace Trellis
{

using namespace OfficeXml;

namespace
{

constexpr int maxRow = 1 << 20;
constexpr int letterCount = 26;

// The children of a sheet from its cells on. Strict readers refuse any other order.
constexpr std::array<std::string_view, 34> schemaOrder{"sheetData", "sheetCalcPr", "sheetProtection", "protectedRanges", "scenarios",
    "autoFilter", "sortState", "dataConsolidate", "customSheetViews", "mergeCells", "phoneticPr", "conditionalFormatting",
    "dataValidations", "hyperlinks", "printOptions", "pageMargins", "pageSetup", "headerFooter", "rowBreaks", "colBreaks",
    "customProperties", "cellWatches", "ignoredErrors", "smartTags", "drawing", "legacyDrawing", "legacyDrawingHF", "drawingHF", "picture",
    "oleObjects", "controls", "webPublishItems", "tableParts", "extLst"};

constexpr std::string_view emptyDrawing = R"(<wsDr xmlns="http://schemas.openxmlformats.org/drawingml/2006/spreadsheetDrawing"/>)";

// Its rows and columns count from 0. It declares its own namespaces, so that it fits into any drawing.
constexpr std::string_view pictureAnchor
    = R"(<twoCellAnchor xmlns="http://schemas.openxmlformats.org/drawingml/2006/spreadsheetDrawing" )"
      R"(xmlns:a="http://schemas.openxmlformats.org/drawingml/2006/main" xmlns:r="{6}" editAs="twoCell">)"
      R"(<from><col>{0}</col><colOff>0</colOff><row>{1}</row><rowOff>0</rowOff></from>)"
      R"(<to><col>{2}</col><colOff>0</colOff><row>{3}</row><rowOff>0</rowOff></to>)"
      R"(<pic><nvPicPr><cNvPr id="{4}" name="Picture {4}"/><cNvPicPr/></nvPicPr>)"
      R"(<blipFill><a:blip r:embed="{5}"/><a:stretch><a:fillRect/></a:stretch></blipFill>)"
      R"(<spPr><a:prstGeom prst="rect"><a:avLst/></a:prstGeom></spPr></pic><clientData/></twoCellAnchor>)";

// Of a cell's name such as "AB12"; 0 when it has no letters.
int ColumnOf(std::string_view cellName)
{
    // Four letters keep the number far within an int, whatever the name: "ZZZZ" is 475254.
    constexpr size_t maxLetters = 4;
    auto column = 0;
    for (auto const letter : ToUpper(cellName.substr(0, maxLetters)))
    {
        if (letter < 'A' || letter > 'Z')
            break;
        // Letters act as digits from 1 to 26, with no zero: "AB" gives 1 * 26 + 2 = 28.
        column = column * letterCount + letter - 'A' + 1;
    }
    return column;
}

// A row may leave it to its cells to tell its number. Empty when neither does.
std::string_view StatedNumber(pugi::xml_node row)
{
    if (auto const own = Attribute(row, "r"); !own.empty())
        return own;
    auto const cellName = Attribute(Child(row, "c"), "r");
    // Without a digit, find_first_of gives npos, for which substr would throw; the minimum turns
    // that into an empty result.
    return cellName.substr(std::min(cellName.find_first_of("0123456789"), cellName.size()));
}

}

// A row or a cell that does not tell its place follows the one before.
Worksheet::Worksheet(Workbook& workbook, std::string name, std::string part)
    : m_workbook(workbook)
    , m_name(std::move(name))
    , m_part(std::move(part))
    , m_root(workbook.m_package.Xml(m_part))
{
    auto number = 0;
    for (auto const row : Children(Child(m_root, "sheetData"), "row"))
    {
        auto const stated = StatedNumber(row);
        // A number that cannot be parsed becomes 0, which the range check below refuses. After row
        // 7, a row that states nothing is row 8.
        number = stated.empty() ? number + 1 : ParseNumber<int>(stated).value_or(0);
        if (number < 1 || number > maxRow || !m_rows.emplace(number, row).second)
            throw WorkbookError(fmt::format("a row of {} lies outside the sheet or on another", m_name));
    }
}

std::string Worksheet::GetExcelColumnName(int column)
{
    std::string name;
    // The inverse of ColumnOf. Taking 1 off first makes up for the missing zero: 28 gives 27 % 26
    // = 1, a "B", then 27 / 26 = 1, an "A", so "AB".
    for (; column > 0; column = (column - 1) / letterCount)
        name.insert(name.begin(), static_cast<char>('A' + (column - 1) % letterCount));
    return name;
}

std::vector<int> Worksheet::StoredRows() const
{
    std::vector<int> numbers;
    numbers.reserve(m_rows.size());
    for (auto const& [number, row] : m_rows)
        numbers.push_back(number);
    return numbers;
}

pugi::xml_node Worksheet::FindCell(int row, int column) const
{
    auto const found = m_rows.find(row);
    if (found == m_rows.end())
        return {};
    auto place = 0;
    return found->second.find_child(
        [&](pugi::xml_node cell)
        {
            if (LocalName(cell) != "c")
                return false;
            auto const stated = ColumnOf(Attribute(cell, "r"));
            // A cell that states no place counts on from the one before: after "C5" comes column
            // 4. This relies on find_child going through the cells in order.
            place = stated > 0 ? stated : place + 1;
            return place == column;
        });
}

std::string Worksheet::GetStringCellValue(int row, int column) const
{
    auto text = TextOf(FindCell(row, column));
    if (!text)
        throw CellIsNotText(m_name, CellName(row, column));
    m_workbook.CountText(text->size());
    return std::move(*text);
}

// No value means that the cell holds something other than text. A null node, for a cell that is
// not stored, has no type, value or formula and so ends as the empty string.
std::optional<std::string> Worksheet::TextOf(pugi::xml_node cell) const
{
    auto const type = Attribute(cell, "t");
    auto const value = OfficeXml::Text(Child(cell, "v"));
    auto const isFormula = !Child(cell, "f").empty();
    auto const isBlank = Trim(value).empty();
    // An inline item counts even without its type, provided that no value stands beside it.
    if (auto const item = Child(cell, "is"); item && (type == "inlineStr" || isBlank))
        return RichText(item);
    // A formula without a saved result must not pass for a blank cell further down.
    if (isFormula && !Child(cell, "v"))
        return std::nullopt;
    if (type == "str" || type == "inlineStr")
        return value;
    if (isBlank && !isFormula)
        return std::string();
    return type == "s" ? m_workbook.SharedText(Trim(value)) : std::nullopt;
}

void Worksheet::SetRow(int row, std::vector<std::string> const& texts)
{
    auto data = Child(m_root, "sheetData");
    if (!data)
        data = AddInSchemaOrder("sheetData");
    m_root.remove_child(Child(m_root, "dimension")); // It is optional, and would no longer be true.
    // The first stored row after this one, so that rows stay in ascending order in the tree. At
    // the end of the map the new row is appended.
    auto const next = m_rows.upper_bound(row);
    auto added = AddChild(data, "row", next == m_rows.end() ? pugi::xml_node() : next->second);
    added.append_attribute("r") = row;
    // For a row that was not stored before, m_rows[row] starts as a null node, and remove_child
    // does nothing with it.
    data.remove_child(std::exchange(m_rows[row], added));

    auto column = 0;
    for (auto const& text : texts)
    {
        auto cell = AddChild(added, "c");
        cell.append_attribute("r") = CellName(row, ++column).c_str();
        cell.append_attribute("t") = "inlineStr";
        auto element = AddChild(AddChild(cell, "is"), "t");
        element.append_attribute("xml:space") = "preserve";
        element.text() = Escape(text).c_str();
    }
}

void Worksheet::AddJpeg(int row, int column, Bytes jpeg)
{
    auto& package = m_workbook.m_package;
    auto const drawingPart = DrawingPart();
    // The drawing part has to exist first, since the relationship to the image belongs to it and
    // not to the sheet.
    auto const pictureId = package.Relate(drawingPart, "image", package.AddPart("xl/media/image{}.jpeg", "image/jpeg", std::move(jpeg)));

    auto drawing = package.Xml(drawingPart);
    auto const shapeId = std::distance(drawing.begin(), drawing.end()) + 2;
    // The anchor runs from the cell's own corner to that of the next cell down and right: for B5,
    // from column 1 and row 4 to column 2 and row 5, counted from 0.
    auto const anchor
        = fmt::format(pictureAnchor, column - 1, row - 1, column, row, shapeId, pictureId, OfficePackage::relationshipsNamespace);
    drawing.append_buffer(anchor.data(), anchor.size());
}

std::string Worksheet::DrawingPart()
{
    auto& package = m_workbook.m_package;
    if (auto existing = package.RelatedPart(m_part, "drawing"))
        return std::move(*existing);

    auto part
        = package.AddPart("xl/drawings/drawing{}.xml", "application/vnd.openxmlformats-officedocument.drawing+xml", ToBytes(emptyDrawing));
    auto element = AddInSchemaOrder("drawing");
    element.append_attribute("xmlns:r") = std::string(OfficePackage::relationshipsNamespace).c_str();
    element.append_attribute("r:id") = package.Relate(m_part, "drawing", part).c_str();
    return part;
}

void Worksheet::Protect()
{
    m_root.remove_child(Child(m_root, "sheetProtection"));
    auto protection = AddInSchemaOrder("sheetProtection");
    // For the actions listed, such as sort, 1 means locked, not allowed.
    for (auto const* const lock : {"sheet", "objects", "scenarios", "formatCells", "formatColumns", "insertColumns", "insertRows",
             "insertHyperlinks", "deleteColumns", "deleteRows", "sort", "autoFilter", "pivotTables"})
        protection.append_attribute(lock) = 1;
}

pugi::xml_node Worksheet::AddInSchemaOrder(std::string_view localName)
{
    // The tail begins with the name itself. When sheetProtection is added to a sheet with
    // sheetData and mergeCells, the first child found in the tail is mergeCells, and the new
    // element goes before it. If no child is found, the null node makes AddChild append.
    std::span const later(std::ranges::find(schemaOrder, localName), schemaOrder.end());
    return AddChild(m_root, localName, m_root.find_child([&](auto child) { return std::ranges::count(later, LocalName(child)) > 0; }));
}

}
