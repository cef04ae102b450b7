#pragma once

#include "engine/base/Color.h"
#include "engine/layout/XmlElement.h"

#include <map>

namespace Trellis
{

// The colours and styles of resources/Styles.xml and of every file under resources/Styles.
class StyleSheet
{
public:
    StyleSheet();

    static StyleSheet const& Get();

    // Throws LayoutError for a name that the sheet lacks.
    static Color Colour(std::string_view name);

    std::optional<Color> FindColour(std::string_view name) const;

    // The styles that an element names, each after those it builds on, and last the element itself: the later one overrules.
    std::vector<XmlElement const*> Cascade(XmlElement const&) const;

private:
    void Add(XmlElement sheet);
    void AddStylesOf(XmlElement const&, std::vector<XmlElement const*>& cascade, int depth) const;

    std::map<std::string, Color, std::less<>> m_colours{{"clear", Color::Clear()}};
    std::map<std::string, XmlElement, std::less<>> m_styles;
};

}
