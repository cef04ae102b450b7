#pragma once

#include "engine/workbook/OfficePackage.h"
#include "engine/workbook/WorkbookError.h"
#include "engine/workbook/Worksheet.h"

namespace Trellis
{

// A spreadsheet file in the Office Open XML format, to be read as texts or filled in; docs/workbooks.md tells how. It may be used on any
// one thread. Failures throw WorkbookError.
class Workbook
{
public:
    // For the parts that are unpacked, and once more for the texts that are read, since any number of cells can share one long text.
    static constexpr size_t sizeLimit = 32 << 20;

    explicit Workbook(Bytes file);
    Workbook(Workbook const&) = delete;
    Workbook& operator=(Workbook const&) = delete;

    // Without regard to case. Null when there is none.
    Worksheet* FindSheet(std::string_view name);

    Bytes Save() { return m_package.Save(); }

private:
    friend class Worksheet;

    std::optional<std::string> SharedText(std::string_view index);
    void CountText(size_t size);

    OfficePackage m_package;
    std::string m_part;
    std::map<std::string, Worksheet> m_sheets; // By their names in lower case.
    std::optional<std::vector<pugi::xml_node>> m_sharedItems;
    std::map<size_t, std::string> m_sharedTexts;
    size_t m_textSize = 0;
};

}
