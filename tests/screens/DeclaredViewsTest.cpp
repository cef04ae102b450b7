/*
 * Searches the sources for UI_VIEW declarations and checks that each class is registered and sits
 * on the root of the layout it names. DeclaredViews yields class and layout argument as text, and
 * LayoutPath turns the argument into a path.
 */
#include "engine/base/Ascii.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

#include <regex>

namespace Trellis::Testing
{

namespace
{

// By class: the path of the layout, in quotes, or the name of the constant that holds it.
std::map<std::string, std::string> DeclaredViews()
{
    // The line break keeps out a #define or an indented mention of the macro.
    constexpr std::string_view start = "\nUI_VIEW(";
    std::map<std::string, std::string> views;
    for (auto const& entry : std::filesystem::recursive_directory_iterator(Paths::Project() / "src"))
    {
        auto const source = entry.is_regular_file() ? Files::ReadText(entry.path()) : "";
        for (auto at = source.find(start); at != std::string::npos; at = source.find(start, at))
        {
            at += start.size();
            // Drops white space and qualifiers, so "Ns::Shop, X, Path::SHOP" becomes
            // "Shop,X,SHOP".
            auto const declaration = std::regex_replace(source.substr(at, source.find(");", at) - at), std::regex(R"(\s|\w+::)"), "");
            auto const arguments = Split(declaration, ',');
            // Fewer than three arguments throw here; a class declared twice keeps the first layout
            // found.
            views.emplace(arguments.at(0), arguments.at(2));
        }
    }
    return views;
}

std::string LayoutPath(std::string const& argument)
{
    if (argument.starts_with('"'))
        return argument.substr(1, argument.size() - 2);
    auto const constants = Files::ReadText(Paths::Project() / "src/foundation/settings/UIPath.h");
    std::smatch match;
    // The space before and the = after match the whole name, not the end of a longer one. An
    // unknown constant comes back as it is, for the test to look up as a path.
    return std::regex_search(constants, match, std::regex(" " + argument + R"-(\s*= "([^"]+)")-")) ? match.str(1) : argument;
}

TEST(DeclaredViews, EachHasItsClassAtTheRootOfItsLayout)
{
    auto const parent = SceneObject::Create("parent");
    parent->SetActive(false);
    auto const views = DeclaredViews();
    // Two known screens show that the search works; with no views at all the loop would pass
    // without a check.
    ASSERT_TRUE(views.contains("MainScreen") && views.contains("NovelEditorScreen"));
    for (auto const& [name, argument] : views)
    {
        auto const path = LayoutPath(argument);
        auto const* const type = ComponentClass::Named(name);
        if (!type || !LayoutExists(path))
        {
            ADD_FAILURE() << name << (type ? " has no layout " + path : " is no registered class");
            continue;
        }
        auto const root = Instantiate(path, parent.Get());
        EXPECT_TRUE(std::ranges::any_of(root->Components(), [&](auto const& each) { return type->Includes(*each); })) << name;
    }
}

}

}
