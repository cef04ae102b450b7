#pragma once

#include "engine/lists/ListAdapter.h"
#include "engine/reactive/ReactiveProperty.h"
#include "engine/tasks/Task.h"
#include "screens/browse/categories/NovelCategoryTabViewsHolder.h"

namespace Plumvine::Screens
{

// The strip with a tab for each category. A tap writes the tab's category into the screen's property.
class NovelCategoryAdapter final : public ListAdapter<NovelCategoryTabViewsHolder>
{
public:
    // The property belongs to the screen around the strip. Without visibleSelected the strip only launches: it never marks a later value.
    void Setup(ReactiveProperty<Category>& selectedCategory, bool visibleSelected);

    // Marks the category's tab, if it is in view, and glides to it. The property stays as it is.
    void UpdateItems(Category);

private:
    void UpdateViewsHolder(NovelCategoryTabViewsHolder&) override;
    Task<> GlideToAsync(int index);

    std::vector<Category> m_categories;
    ReactiveProperty<Category>* m_selectedCategory = nullptr;
    Category m_markedCategory = Category::None;
    int m_currentIndex = -1;
};

}
