#include "screens/browse/categories/NovelCategoryTabViewsHolder.h"

#include "engine/controls/Button.h"
#include "engine/layout/Stack.h"
#include "engine/text/Text.h"
#include "foundation/enums/CategoryExtension.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

namespace
{

constexpr float firstHeadingPadding = 64;
constexpr float headingPadding = 40;

}

void NovelCategoryTabViewsHolder::CollectViews()
{
    m_mainWidget = Root().Child("Main");
    m_subWidget = Root().Child("Sub");
    m_selected = Root().Child("Sub/SelectedLine");
}

void NovelCategoryTabViewsHolder::BindButtonListener(std::function<void()> onClick)
{
    Root().Find<Button>()->SetOnClick(this, std::move(onClick));
}

void NovelCategoryTabViewsHolder::UpdateUI(Category category, bool firstIndex)
{
    auto const isHeading = IsMainCategory(category);
    m_mainWidget->SetActive(isHeading);
    m_subWidget->SetActive(!isHeading);
    (isHeading ? m_mainWidget : m_subWidget)->FindDown<Text>()->SetText(UIService::GetString(CategoryExtension::LocalKey(category)));

    auto const heading = m_mainWidget->Find<Row>();
    auto padding = heading->Padding();
    padding.Left = firstIndex ? firstHeadingPadding : headingPadding;
    heading->SetPadding(padding);
}

}
