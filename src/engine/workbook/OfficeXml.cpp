/*
 * Finds, reads and writes elements of a workbook's XML through pugixml, whatever namespace
 * prefixes its writer chose. Lookups strip the prefix and compare the rest of the name, while new
 * elements borrow the prefix of their parent. Text and RichText gather characters and decode the
 * escapes in them; Escape produces such escapes for writing. No state is kept, and the nodes
 * returned are handles into the caller's document.
 */
#include "engine/workbook/OfficeXml.h"

#include "engine/base/Ascii.h"
#include "engine/text/Utf16.h"

#include <fmt/format.h>

#include <charconv>
#include <optional>

namespace Trellis::OfficeXml
{

namespace
{

constexpr size_t escapeSize = 7;

std::string_view WithoutPrefix(std::string_view name)
{
    // Without a colon, find gives npos, and npos + 1 wraps to 0, so the whole name stays.
    return name.substr(name.find(':') + 1);
}

// The UTF-16 unit that an escape at the start of the text stands for.
std::optional<char16_t> EscapedUnit(std::string_view text)
{
    if (text.size() < escapeSize || !text.starts_with("_x") || text[escapeSize - 1] != '_')
        return std::nullopt;
    uint16_t unit = 0;
    auto const digits = text.substr(2, 4);
    auto const* const end = std::to_address(digits.end());
    // All four digits must be consumed: "_x00G1_" stops at the G and stays plain text.
    return std::from_chars(std::to_address(digits.begin()), end, unit, 16).ptr == end ? std::optional<char16_t>(unit) : std::nullopt;
}

// Where a writer offers a choice of its own extensions, what it gives to other readers stands in the choice's place.
std::vector<pugi::xml_node> Content(pugi::xml_node parent)
{
    std::vector<pugi::xml_node> nodes;
    for (auto const child : parent.children())
    {
        if (LocalName(child) == "AlternateContent")
        {
            auto const fallback = Child(child, "Fallback");
            nodes.insert(nodes.end(), fallback.begin(), fallback.end());
        }
        else
        {
            nodes.push_back(child);
        }
    }
    return nodes;
}

}

std::string_view LocalName(pugi::xml_node node)
{
    return node.type() == pugi::node_element ? WithoutPrefix(node.name()) : std::string_view();
}

// Unlike Children, this does not look inside an AlternateContent, which is why Content can use it
// to reach the Fallback.
pugi::xml_node Child(pugi::xml_node parent, std::string_view localName)
{
    return parent.find_child([&](pugi::xml_node child) { return LocalName(child) == localName; });
}

std::vector<pugi::xml_node> Children(pugi::xml_node parent, std::string_view localName)
{
    auto children = Content(parent);
    std::erase_if(children, [&](pugi::xml_node child) { return LocalName(child) != localName; });
    return children;
}

std::string_view Attribute(pugi::xml_node node, std::string_view localName)
{
    // A declaration such as xmlns:r would otherwise pass for an attribute named r, the one in
    // which rows and cells state their place.
    auto const matches = [&](std::string_view name) { return WithoutPrefix(name) == localName && !name.starts_with("xmlns:"); };
    return Trim(node.find_attribute([&](pugi::xml_attribute attribute) { return matches(attribute.name()); }).value());
}

pugi::xml_node AddChild(pugi::xml_node parent, std::string_view localName, pugi::xml_node before)
{
    std::string_view const parentName = parent.name();
    auto const name = fmt::format("{}{}", parentName.substr(0, parentName.find(':') + 1), localName);
    return before ? parent.insert_child_before(name.c_str(), before) : parent.append_child(name.c_str());
}

// By way of UTF-16, since two escapes may make one character.
std::string Unescape(std::string_view text)
{
    std::u16string units;
    for (size_t offset = 0; offset < text.size();)
    {
        if (auto const unit = EscapedUnit(text.substr(offset)))
        {
            units += *unit;
            offset += escapeSize;
        }
        else
        {
            AppendUtf16(units, NextCodePoint(text, offset));
        }
    }
    return ToUtf8(units);
}

std::string Text(pugi::xml_node node)
{
    std::string text;
    for (auto const child : node.children())
    {
        if (child.type() == pugi::node_pcdata || child.type() == pugi::node_cdata)
            text += child.value();
    }
    // Decoding is skipped where it could change nothing. Invalid UTF-8 takes the longer way, since
    // Unescape rebuilds the text code point by code point.
    return text.find("_x") == std::string::npos && IsValidUtf8(text) ? text : Unescape(text);
}

std::string RichText(pugi::xml_node item)
{
    std::string text;
    for (auto const child : Content(item))
    {
        // A run is opened up to reach its text, while a text directly in the item is taken as it
        // is. Elements of other names, such as readings, match neither and drop out.
        for (auto const piece : LocalName(child) == "r" ? Content(child) : std::vector{child})
        {
            if (LocalName(piece) == "t")
                text += Text(piece);
        }
    }
    return text;
}

std::string Escape(std::string_view text)
{
    std::string escaped;
    for (size_t offset = 0; offset < text.size();)
    {
        auto const beginsEscape = EscapedUnit(text.substr(offset)).has_value();
        auto const character = NextCodePoint(text, offset);
        auto const isForbidden = (character < ' ' && character != '\n' && character != '\t') || character == 0xFFFE || character == 0xFFFF;
        // Only the underscore that begins an escape is replaced: "_x0041_" becomes
        // "_x005F_x0041_", which decodes to "_x0041_" again. A carriage return becomes "_x000D_".
        if (beginsEscape || isForbidden)
            escaped += fmt::format("_x{:04X}_", static_cast<uint32_t>(character));
        else
            AppendUtf8(escaped, character);
    }
    return escaped;
}

}
