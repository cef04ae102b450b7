#include "tests/screens/support/Widgets.h"

#include <stdexcept>

namespace Plumvine::Testing
{

namespace
{

SceneObject* Search(SceneObject const& root, std::string_view name)
{
    for (auto const& child : root.Children())
    {
        if (auto* const found = child->Name() == name ? child.get() : Search(*child, name))
            return found;
    }
    return nullptr;
}

}

SceneObject& Named(SceneObject const& root, std::string_view name)
{
    if (auto* const found = Search(root, name))
        return *found;
    throw std::out_of_range("no object is named " + std::string(name));
}

std::vector<std::string> ShownTexts(SceneObject const& root)
{
    std::vector<std::string> texts;
    for (auto const& text : root.FindAllDown<Text>())
    {
        if (text->IsActiveAndEnabled())
            texts.push_back(text->GetText());
    }
    return texts;
}

}
