#include "engine/layout/XmlElement.h"

#include "engine/layout/Instantiate.h"
#include "engine/storage/Resources.h"

#include <fmt/format.h>
#include <pugixml.hpp>

#include <algorithm>

namespace Trellis
{

namespace
{

class Reader
{
public:
    Reader(std::string const& file, std::string_view text)
        : m_file(file)
        , m_text(text)
    {
    }

    // Offsets must come in rising order.
    int LineAt(ptrdiff_t offset)
    {
        auto const end = std::clamp<size_t>(offset, m_counted, m_text.size());
        m_line += static_cast<int>(std::count(m_text.begin() + m_counted, m_text.begin() + end, '\n'));
        m_counted = end;
        return m_line;
    }

    XmlElement Convert(pugi::xml_node node)
    {
        XmlElement element{.File = m_file, .Line = LineAt(node.offset_debug()), .Tag = node.name()};
        for (auto const attribute : node.attributes())
        {
            if (node.attribute(attribute.name()) != attribute)
                element.Fail(fmt::format("{} is given twice", attribute.name()));
            element.Attributes.push_back({attribute.name(), attribute.value()});
        }
        for (auto const child : node.children())
        {
            if (child.type() != pugi::node_element)
                element.Fail("holds loose text");
            element.Children.push_back(Convert(child));
        }
        return element;
    }

private:
    std::string const& m_file;
    std::string_view m_text;
    size_t m_counted = 0;
    int m_line = 1;
};

}

XmlElement XmlElement::Read(std::string const& file)
{
    if (!Resources::Exists(file))
        throw LayoutError(fmt::format("{}: there is no such file", file));
    auto const text = Resources::ReadText(file);
    Reader reader(file, text);
    pugi::xml_document document;
    if (auto const result = document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8); !result)
        throw LayoutError(fmt::format("{}:{}: {}", file, reader.LineAt(result.offset), result.description()));

    auto root = reader.Convert(document.document_element());
    if (auto const second = document.document_element().next_sibling())
        reader.Convert(second).Fail("is a second root");
    return root;
}

std::string_view XmlElement::ValueOf(std::string_view attribute) const
{
    auto const found = std::ranges::find(Attributes, attribute, &XmlAttribute::Name);
    return found == Attributes.end() ? std::string_view() : found->Value;
}

void XmlElement::Fail(std::string_view reason) const
{
    throw LayoutError(fmt::format("{}:{}: <{}> {}", File, Line, Tag, reason));
}

}
