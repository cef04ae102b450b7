#pragma once

#include "engine/base/Bytes.h"

#include <pugixml.hpp>

#include <map>
#include <optional>
#include <string>

namespace Trellis
{

class Workbook;

// One sheet of a workbook. Rows and columns count from 1, as they do for its user.
class Worksheet
{
public:
    Worksheet(Workbook&, std::string name, std::string part);

    // 1 is "A" and 27 is "AA". Empty below 1.
    static std::string GetExcelColumnName(int column);
    static std::string CellName(int row, int column) { return GetExcelColumnName(column) + std::to_string(row); }

    // In ascending order. A stored row may be empty all the same.
    std::vector<int> StoredRows() const;

    // Empty for a cell that is blank or not stored. Throws CellIsNotText.
    std::string GetStringCellValue(int row, int column) const;

    // Replaces the row by one with these texts, from the first column on.
    void SetRow(int row, std::vector<std::string> const& texts);

    // The picture fills the cell, and moves and resizes with it.
    void AddJpeg(int row, int column, Bytes);

    // Without a password: it prevents mistakes, and whoever means to can lift it.
    void Protect();

private:
    std::optional<std::string> TextOf(pugi::xml_node cell) const;
    pugi::xml_node FindCell(int row, int column) const;
    pugi::xml_node AddInSchemaOrder(std::string_view localName);
    std::string DrawingPart();

    Workbook& m_workbook;
    std::string m_name;
    std::string m_part;
    pugi::xml_node m_root;
    std::map<int, pugi::xml_node> m_rows;
};

}
