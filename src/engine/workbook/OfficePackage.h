#pragma once

#include "engine/workbook/ZipArchive.h"

#include <pugixml.hpp>

namespace Trellis
{

// The parts of an office file and the relationships between them. A part is unpacked when it is first asked for, and whatever nobody
// has touched is saved as it came. Part names have no leading slash; the package itself is "". Failures throw WorkbookError.
class OfficePackage
{
public:
    struct Relationship
    {
        std::string Id;
        std::string Kind; // The last word of its type, such as "worksheet".
        std::string Part;
    };

    // The address of the attributes that name a relationship, and the start of every type.
    static constexpr std::string_view relationshipsNamespace = "http://schemas.openxmlformats.org/officeDocument/2006/relationships";

    OfficePackage(Bytes file, size_t unpackedLimit);

    // The root element. Changes to it are saved.
    pugi::xml_node Xml(std::string const& part);

    std::vector<Relationship> RelationshipsOf(std::string const& part);
    std::optional<std::string> RelatedPart(std::string const& part, std::string_view kind);

    // The new part is named after the pattern, with the first free number in place of its "{}".
    std::string AddPart(std::string_view namePattern, std::string_view contentType, Bytes);

    // Gives the id of the new relationship.
    std::string Relate(std::string const& part, std::string_view kind, std::string const& targetPart);

    Bytes Save();

private:
    bool Has(std::string const& part) const;

    ZipArchive m_archive;
    std::map<std::string, Bytes> m_addedParts;
    std::map<std::string, pugi::xml_document> m_documents; // By their keys in the archive.
};

}
