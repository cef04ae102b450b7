#include "engine/layout/StyleSheet.h"

#include "engine/base/Ascii.h"
#include "engine/base/Shutdown.h"
#include "engine/layout/Instantiate.h"
#include "engine/storage/Resources.h"

#include <fmt/format.h>

namespace Trellis
{

StyleSheet::StyleSheet()
{
    Add(XmlElement::Read("Styles.xml"));
    for (auto const& file : Resources::List("Styles", ".xml"))
        Add(XmlElement::Read(file));
}

StyleSheet const& StyleSheet::Get()
{
    return Singleton<StyleSheet>();
}

Color StyleSheet::Colour(std::string_view name)
{
    auto const colour = Get().FindColour(name);
    if (!colour)
        throw LayoutError(fmt::format("the style sheet has no colour {}", name));
    return *colour;
}

std::optional<Color> StyleSheet::FindColour(std::string_view name) const
{
    auto const found = m_colours.find(name);
    return found == m_colours.end() ? std::nullopt : std::optional(found->second);
}

std::vector<XmlElement const*> StyleSheet::Cascade(XmlElement const& element) const
{
    std::vector<XmlElement const*> cascade;
    AddStylesOf(element, cascade, 0);
    return cascade;
}

void StyleSheet::Add(XmlElement sheet)
{
    for (auto& entry : sheet.Children)
    {
        std::string const name(entry.ValueOf("name"));
        if (entry.Tag != "Colour" && entry.Tag != "Style")
            entry.Fail("is neither a Colour nor a Style");
        if (name.empty())
            entry.Fail("has no name");
        if (entry.Tag == "Colour" ? m_colours.contains(name) : m_styles.contains(name))
            entry.Fail(fmt::format("{} is defined twice", name));

        if (entry.Tag == "Style")
            m_styles.emplace(name, std::move(entry));
        else if (auto const colour = Color::Parse(entry.ValueOf("value")))
            m_colours.emplace(name, *colour);
        else
            entry.Fail(fmt::format("\"{}\" is not a colour", entry.ValueOf("value")));
    }
}

void StyleSheet::AddStylesOf(XmlElement const& element, std::vector<XmlElement const*>& cascade, int depth) const
{
    constexpr int maxDepth = 16;
    if (depth > maxDepth)
        element.Fail("builds on itself");
    for (auto const name : SplitWords(element.ValueOf("style")))
    {
        auto const style = m_styles.find(name);
        if (style == m_styles.end())
            element.Fail(fmt::format("there is no style {}", name));
        AddStylesOf(style->second, cascade, depth + 1);
    }
    cascade.push_back(&element);
}

}
