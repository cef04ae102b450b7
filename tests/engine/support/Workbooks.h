/*
 * Packs the least set of XML parts that makes a workbook: the sheets, their shared strings, and
 * the relationships that tie them together.
 */
#pragma once

#include "engine/workbook/ZipArchive.h"

#include <fmt/format.h>

namespace Trellis::Testing
{

// A small workbook: each sheet is given by its name and the XML of its rows.
inline Bytes WorkbookOf(std::map<std::string, std::string> const& sheets, std::string_view sharedItems = {})
{
    constexpr auto relationship = R"(<Relationship Id="{0}" Type="t/{1}" Target="{0}.xml"/>)";
    std::map<std::string, Bytes> parts{
        {"[Content_Types].xml", ToBytes("<Types/>")},
        {"xl/texts.xml", ToBytes(fmt::format("<sst>{}</sst>", sharedItems))},
    };
    std::string names;
    auto relationships = fmt::format(relationship, "texts", "sharedStrings");
    for (auto const& [name, rows] : sheets)
    {
        // The name serves as sheet name, relationship id and file name at once: "Items" is stored
        // as xl/Items.xml. It goes in unescaped, and "texts" or "workbook" would collide with
        // other parts.
        names += fmt::format(R"(<sheet name="{0}" r:id="{0}"/>)", name);
        relationships += fmt::format(relationship, name, "worksheet");
        parts["xl/" + name + ".xml"] = ToBytes(fmt::format("<worksheet><sheetData>{}</sheetData><pageMargins/></worksheet>", rows));
    }
    parts["xl/workbook.xml"] = ToBytes(fmt::format("<workbook><sheets>{}</sheets></workbook>", names));
    parts["xl/_rels/workbook.xml.rels"] = ToBytes(fmt::format("<Relationships>{}</Relationships>", relationships));
    return ZipArchive::Pack(parts);
}

}
