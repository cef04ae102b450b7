#include "screens/browse/categories/NovelCategoryAdapter.h"

#include "core/extensions/EnumUtility.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "foundation/enums/CategoryExtension.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelCategoryAdapter);

namespace
{

constexpr float markedTabPlace = 0.25f;
constexpr float glideSeconds = 0.25f;

}

void NovelCategoryAdapter::Setup(ReactiveProperty<Category>& selectedCategory, bool visibleSelected)
{
    m_selectedCategory = &selectedCategory;
    m_markedCategory = SelectedCategory(selectedCategory.Value());
    m_categories = EnumUtility::GetReadOnlyCollection<Category>();
    std::erase(m_categories, Category::None);
    ResetItems(static_cast<int>(m_categories.size()));

    if (auto const tab = std::ranges::find(m_categories, selectedCategory.Value()); tab != m_categories.end())
        ScrollTo(static_cast<int>(tab - m_categories.begin()), markedTabPlace);
    if (visibleSelected)
        selectedCategory.WithoutCurrent().Subscribe(this, [this](Category category) { UpdateItems(category); });
}

void NovelCategoryAdapter::UpdateItems(Category category)
{
    m_markedCategory = SelectedCategory(category);
    auto markedIndex = -1;
    for (auto& holder : VisibleHolders())
    {
        auto const isMarked = m_categories[holder.ItemIndex()] == m_markedCategory;
        holder.VisibleSelectedUI(isMarked);
        if (isMarked)
            markedIndex = holder.ItemIndex();
    }
    if (std::exchange(m_currentIndex, markedIndex) != markedIndex && markedIndex >= 0)
        Run(GlideToAsync(markedIndex));
}

void NovelCategoryAdapter::UpdateViewsHolder(NovelCategoryTabViewsHolder& holder)
{
    auto const category = m_categories[holder.ItemIndex()];
    holder.BindButtonListener([this, category] { m_selectedCategory->Set(category); });
    holder.UpdateUI(category, holder.ItemIndex() == 0);
    holder.VisibleSelectedUI(category == m_markedCategory);
}

Task<> NovelCategoryAdapter::GlideToAsync(int index)
{
    StopMovement();
    co_await Frame::End(DestroyToken());
    SmoothScrollTo(index, glideSeconds, markedTabPlace);
}

}
