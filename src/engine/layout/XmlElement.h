#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Trellis
{

struct XmlAttribute
{
    std::string Name;
    std::string Value;
};

// An element of a layout or a style sheet, which knows where it stands.
struct XmlElement
{
    std::string File;
    int Line = 0;
    std::string Tag;
    std::vector<XmlAttribute> Attributes;
    std::vector<XmlElement> Children;

    // The root of a built-in resource. Throws LayoutError.
    static XmlElement Read(std::string const& file);

    // Empty when there is no such attribute.
    std::string_view ValueOf(std::string_view attribute) const;

    [[noreturn]] void Fail(std::string_view reason) const;
};

}
