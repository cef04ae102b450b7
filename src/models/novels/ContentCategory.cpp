#include "models/novels/ContentCategory.h"

#include "foundation/enums/CategoryExtension.h"

#include <algorithm>
#include <array>

namespace Plumvine
{

namespace
{

constexpr std::array categories{Category::None, Category::Romance_Modern, Category::Romance_History, Category::Romance_Fantasy,
    Category::Romance_BL, Category::Romance_GL, Category::Fantasy_General, Category::Fantasy_Modern, Category::Fantasy_Martial,
    Category::Sports};

}

Category ToCategory(ContentCategory category)
{
    return IsDefined(category) ? categories.at(static_cast<size_t>(category)) : Category::None;
}

std::string GetLocalKey(ContentCategory category)
{
    return CategoryExtension::LocalKey(ToCategory(category));
}

ContentCategory ToContentCategory(Category category)
{
    auto const found = std::ranges::find(categories, category);
    return found == categories.end() ? ContentCategory::None : static_cast<ContentCategory>(found - categories.begin());
}

ContentCategory ToContentCategoryForTab(Category category)
{
    return ToContentCategory(SelectedCategory(category));
}

}
