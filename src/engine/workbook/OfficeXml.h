#pragma once

#include <pugixml.hpp>

#include <string>
#include <string_view>
#include <vector>

// The XML of a workbook. Writers are free to choose their namespace prefixes, so elements and attributes go by their local names.
namespace Trellis::OfficeXml
{

// Empty for a node that is no element.
std::string_view LocalName(pugi::xml_node);

// Null, or empty, when there is none. A value comes without the white space around it.
pugi::xml_node Child(pugi::xml_node, std::string_view localName);
std::vector<pugi::xml_node> Children(pugi::xml_node, std::string_view localName);
std::string_view Attribute(pugi::xml_node, std::string_view localName);

// A new element with its parent's prefix: the last child, unless it is to stand before another.
pugi::xml_node AddChild(pugi::xml_node parent, std::string_view localName, pugi::xml_node before = {});

// Valid UTF-8, with the escapes "_xHHHH_" decoded.
std::string Unescape(std::string_view);

// All characters directly inside the element, unescaped.
std::string Text(pugi::xml_node);

// A string item: its plain text and its formatted runs, without the readings that stand above them.
std::string RichText(pugi::xml_node);

// Escapes what XML cannot hold, and whatever would read as an escape.
std::string Escape(std::string_view);

}
