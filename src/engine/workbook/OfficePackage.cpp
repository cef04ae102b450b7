/*
 * Reads, extends and saves an office file as named parts. Xml parses a part once and keeps the
 * document, so callers change it in place, and AddPart and Relate edit the lists of content types
 * and relationships in the same way. Save puts three layers together: the archive, the added parts
 * over it, and the parsed documents over both.
 */
#include "engine/workbook/OfficePackage.h"

#include "engine/base/Ascii.h"
#include "engine/workbook/OfficeXml.h"
#include "engine/workbook/WorkbookError.h"

#include <fmt/format.h>

#include <filesystem>
#include <sstream>

namespace Trellis
{

using namespace OfficeXml;

namespace
{

constexpr std::string_view noRelationships = R"(<Relationships xmlns="http://schemas.openxmlformats.org/package/2006/relationships"/>)";

// With its slash; empty at the top.
std::string FolderOf(std::string const& part)
{
    // Without a slash, rfind gives npos, and adding 1 wraps it to 0, hence the empty folder.
    return part.substr(0, part.rfind('/') + 1);
}

std::string RelationshipsPartOf(std::string const& part)
{
    // "xl/workbook.xml" has its list in "xl/_rels/workbook.xml.rels", and the package itself, "",
    // in "_rels/.rels".
    auto const folder = FolderOf(part);
    return fmt::format("{}_rels/{}.rels", folder, part.substr(folder.size()));
}

// Only the spelling of paths is used here: nothing is looked up on the disk.
std::string Resolve(std::string const& sourcePart, std::string_view target)
{
    // The leading slash makes the folder absolute, so surplus ".." steps stop at the top, and a
    // target that starts with a slash replaces the folder. From "xl/worksheets/sheet1.xml",
    // "../media/a.png" becomes "xl/media/a.png".
    return (std::filesystem::path("/" + FolderOf(sourcePart)) / ReplaceAll(target, "\\", "/")).lexically_normal().relative_path().string();
}

Bytes Serialise(pugi::xml_document const& document)
{
    std::ostringstream text;
    text << R"(<?xml version="1.0" encoding="UTF-8" standalone="yes"?>)" << '\n';
    // The declaration is already written above, so pugixml must not add its own. The raw format
    // adds no indentation, which would become text in the part.
    document.save(text, "", pugi::format_raw | pugi::format_no_declaration, pugi::encoding_utf8);
    return ToBytes(text.view());
}

}

OfficePackage::OfficePackage(Bytes file, size_t unpackedLimit)
    : m_archive(std::move(file), unpackedLimit)
{
}

bool OfficePackage::Has(std::string const& part) const
{
    return m_addedParts.contains(part) || m_archive.Has(part);
}

// The parser skips a document type and knows no entities but the five of XML, so nothing expands and nothing is fetched.
pugi::xml_node OfficePackage::Xml(std::string const& part)
{
    auto const key = ZipArchive::KeyOf(part);
    if (auto const found = m_documents.find(key); found != m_documents.end())
        return found->second.document_element();

    // Added parts come before the archive, as they do in Save.
    auto const bytes = m_addedParts.contains(part) ? m_addedParts.at(part) : m_archive.Read(part);
    if (!bytes)
        throw WorkbookError(fmt::format("the part {} is missing", part));
    pugi::xml_document document;
    // By default pugixml drops text that is only white space, and such text would then be lost on
    // saving. The buffer is copied, so the bytes may go afterwards.
    if (auto const result = document.load_buffer(bytes->data(), bytes->size(), pugi::parse_default | pugi::parse_ws_pcdata); !result)
        throw WorkbookError(fmt::format("the part {} is broken: {}", part, result.description()));
    // The element is taken after the move into the map. Map entries stay where they are, so nodes
    // handed out earlier remain valid while more parts are loaded.
    return m_documents.emplace(key, std::move(document)).first->second.document_element();
}

std::vector<OfficePackage::Relationship> OfficePackage::RelationshipsOf(std::string const& part)
{
    std::vector<Relationship> relationships;
    auto const listPart = RelationshipsPartOf(part);
    // A part need not have a list; Xml would throw for a missing one, so an empty node takes its
    // place.
    for (auto const entry : Children(Has(listPart) ? Xml(listPart) : pugi::xml_node(), "Relationship"))
    {
        auto const type = Attribute(entry, "Type");
        relationships.push_back({std::string(Attribute(entry, "Id")), std::string(type.substr(type.rfind('/') + 1)),
            Resolve(part, Attribute(entry, "Target"))});
    }
    return relationships;
}

std::optional<std::string> OfficePackage::RelatedPart(std::string const& part, std::string_view kind)
{
    auto const relationships = RelationshipsOf(part);
    // When several are of the kind, the first in the list wins.
    auto const found = std::ranges::find(relationships, kind, &Relationship::Kind);
    return found == relationships.end() ? std::nullopt : std::optional(found->Part);
}

std::string OfficePackage::AddPart(std::string_view namePattern, std::string_view contentType, Bytes content)
{
    std::string part;
    // The empty name gets the first round going. The pattern must contain "{}", or a taken name
    // would come up again and again.
    for (auto number = 1; part.empty() || Has(part); ++number)
        part = fmt::format(fmt::runtime(namePattern), number);
    m_addedParts.emplace(part, std::move(content));

    auto entry = AddChild(Xml("[Content_Types].xml"), "Override");
    // Names in this list start with a slash, unlike those used elsewhere in the class.
    entry.append_attribute("PartName") = ("/" + part).c_str();
    entry.append_attribute("ContentType") = std::string(contentType).c_str();
    return part;
}

std::string OfficePackage::Relate(std::string const& part, std::string_view kind, std::string const& targetPart)
{
    auto const listPart = RelationshipsPartOf(part);
    // The empty list is added as a part, so that Xml can parse it like one from the archive.
    if (!Has(listPart))
        m_addedParts.emplace(listPart, ToBytes(noRelationships));
    auto const list = Xml(listPart);

    std::string id;
    // The count is only a first guess, as ids may have gaps: with rId1 and rId3 it tries rId3,
    // finds it taken and gives rId4.
    for (auto number = Children(list, "Relationship").size() + 1; id.empty() || list.find_child_by_attribute("Id", id.c_str()); ++number)
        id = fmt::format("rId{}", number);
    auto entry = AddChild(list, "Relationship");
    entry.append_attribute("Id") = id.c_str();
    entry.append_attribute("Type") = fmt::format("{}/{}", relationshipsNamespace, kind).c_str();
    // The reverse of Resolve: seen from "xl/workbook.xml", "xl/worksheets/sheet4.xml" is written
    // as "worksheets/sheet4.xml".
    entry.append_attribute("Target") = std::filesystem::path("/" + targetPart).lexically_relative("/" + FolderOf(part)).c_str();
    return id;
}

Bytes OfficePackage::Save()
{
    auto parts = m_addedParts;
    // emplace leaves existing names alone, so an added part is not overwritten by the archive.
    for (auto const& name : m_archive.Names())
        parts.emplace(name, m_archive.Read(name).value_or(Bytes()));
    for (auto& [name, content] : parts)
    {
        // Only parsed parts are written anew; the others keep their bytes.
        if (auto const found = m_documents.find(ZipArchive::KeyOf(name)); found != m_documents.end())
            content = Serialise(found->second);
    }
    return ZipArchive::Pack(parts);
}

}
