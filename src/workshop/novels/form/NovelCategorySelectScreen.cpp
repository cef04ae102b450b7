#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/enums/CategoryExtension.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "workshop/novels/form/NovelEditorSubParameter.h"

namespace Plumvine::Workshop
{

class NovelSubCategoryToggle final : public Component
{
public:
    void Setup(bool isOn, Category category, Callback<Category, bool> const& onToggle)
    {
        m_text->SetKey(CategoryExtension::LocalKey(category));
        m_toggle->SetOnWithoutNotify(isOn);
        m_toggle->ValueChanged.Connect(this, [category, onToggle](bool value) { onToggle(category, value); });
    }

private:
    Ref<Toggle> m_toggle;
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(NovelSubCategoryToggle, m_toggle, m_text);
};

// A main category above the toggles of its sub-categories.
class NovelCategoryItem final : public Component
{
public:
    // Tells whether the toggle of a category starts on.
    using OnCheckFunc = std::function<bool(Category)>;

    void Setup(OnCheckFunc const& isChecked, Category mainCategory, Callback<Category, bool> const& onToggle)
    {
        m_categoryLabel->SetKey(CategoryExtension::LocalKey(mainCategory));
        for (auto const category : GetSubCategoryList(mainCategory))
        {
            Instantiate<NovelSubCategoryToggle>("Screens/WorkShop/Novels/SubCategoryToggle", m_categoryLayout.Get())
                ->Setup(isChecked(category), category, onToggle);
        }
    }

private:
    Ref<Text> m_categoryLabel;
    Ref<SceneObject> m_categoryLayout;

    TRELLIS_DESCRIBE(NovelCategoryItem, m_categoryLabel, m_categoryLayout);
};

class NovelCategorySelectView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    Category SelectedCategory() const { return m_selectedCategory; }

private:
    void OnToggle(Category, bool isOn);

    Ref<SceneObject> m_categoryLayout;
    Category m_selectedCategory = Category::None;

    TRELLIS_DESCRIBE(NovelCategorySelectView, m_categoryLayout);
};

class NovelCategorySelectScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;
    bool HasUnsavedChanges() const override { return m_view->SelectedCategory() != ParameterAs<NovelEditorSubParameter>().Category; }

private:
    Ref<NovelCategorySelectView> m_view;

    TRELLIS_DESCRIBE(NovelCategorySelectScreen, m_view);
};

TRELLIS_COMPONENT(NovelSubCategoryToggle);
TRELLIS_COMPONENT(NovelCategoryItem);
TRELLIS_COMPONENT(NovelCategorySelectView);
TRELLIS_COMPONENT(NovelCategorySelectScreen);

void NovelCategorySelectScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_view->OnSetup(parameter);
    m_topView->OnSetup(Screens::CommonTopViewUIParameter{
        .TitleText = "WORKSHOP_TEXT_CATEGORY",
        .BackButton = {.OnClick = {this, [this] { Leave(m_view->SelectedCategory()); }}},
    });
}

void NovelCategorySelectView::OnSetup(UIParameter const& parameter)
{
    static auto const MAIN_CATEGORIES = GetMainCategoryList();
    UIBase::OnSetup(parameter);
    m_selectedCategory = ParameterAs<NovelEditorSubParameter>().Category;
    auto const isSelected = [this](Category category) { return category == m_selectedCategory; };
    for (auto const mainCategory : MAIN_CATEGORIES)
    {
        if (mainCategory == Category::None)
            continue;
        Instantiate<NovelCategoryItem>("Screens/WorkShop/Novels/CategoryBlock", m_categoryLayout.Get())
            ->Setup(isSelected, mainCategory, {this, [this](Category category, bool isOn) { OnToggle(category, isOn); }});
    }
}

void NovelCategorySelectView::OnToggle(Category category, bool isOn)
{
    if (isOn)
        m_selectedCategory = category;
    else if (category == m_selectedCategory)
        m_selectedCategory = Category::None;
}

}
