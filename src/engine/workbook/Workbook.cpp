/*
 * Opens a workbook file and hands out its sheets and shared texts. The constructor finds the main
 * part in the package; FindSheet follows a sheet's relationship from there to its own part and
 * keeps the Worksheet it makes. Worksheets call back for shared texts, which are decoded on first
 * use and kept, and to count the text they read against one limit.
 */
#include "engine/workbook/Workbook.h"

#include "engine/base/Ascii.h"
#include "engine/workbook/OfficeXml.h"

#include <fmt/format.h>

namespace Trellis
{

using namespace OfficeXml;

Workbook::Workbook(Bytes file)
    : m_package(std::move(file), sizeLimit)
    , m_part(m_package.RelatedPart("", "officeDocument").value_or("xl/workbook.xml"))
{
    if (LocalName(m_package.Xml(m_part)) != "workbook")
        throw WorkbookError("the document is no workbook");
}

Worksheet* Workbook::FindSheet(std::string_view name)
{
    auto const key = ToLower(name);
    if (auto const found = m_sheets.find(key); found != m_sheets.end())
        return &found->second;

    auto const sheets = Children(Child(m_package.Xml(m_part), "sheets"), "sheet");
    auto const sheet = std::ranges::find_if(sheets, [&](auto entry) { return ToLower(Unescape(Attribute(entry, "name"))) == key; });
    if (sheet == sheets.end())
        return nullptr;
    auto const relationships = m_package.RelationshipsOf(m_part);
    auto const relationship = std::ranges::find(relationships, Attribute(*sheet, "id"), &OfficePackage::Relationship::Id);
    if (relationship == relationships.end())
        throw WorkbookError(fmt::format("the sheet {} has no part", name));
    // Elements of a map stay where they are, so pointers given out earlier outlast later calls. A
    // Worksheet whose constructor throws is not stored.
    return &m_sheets.try_emplace(key, *this, std::string(name), relationship->Part).first->second;
}

std::optional<std::string> Workbook::SharedText(std::string_view indexText)
{
    if (!m_sharedItems)
        m_sharedItems = Children(m_package.Xml(m_package.RelatedPart(m_part, "sharedStrings").value_or("xl/sharedStrings.xml")), "si");
    auto const index = ParseNumber<size_t>(indexText.substr(indexText.starts_with('+') ? 1 : 0));
    if (!index || *index >= m_sharedItems->size())
        return std::nullopt;
    auto const [entry, isNew] = m_sharedTexts.try_emplace(*index);
    if (isNew)
        entry->second = RichText((*m_sharedItems)[*index]);
    return entry->second;
}

void Workbook::CountText(size_t size)
{
    // Reading the same cell again counts again, and once the limit is passed, later calls throw
    // too.
    m_textSize += size;
    if (m_textSize > sizeLimit)
        throw WorkbookTooLarge();
}

}
