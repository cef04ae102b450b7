#include "workshop/characters/parts/CharacterPartCategoryTabBar.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/text/Text.h"
#include "workshop/characters/parts/PanelSteps.h"
#include "workshop/characters/parts/Wardrobe.h"

#include <algorithm>

namespace Plumvine::Workshop
{

// The button of a group or of a category.
class CharacterPartCategoryItem final : public CorvelleBehaviour
{
public:
    void SetName(std::string key) { m_text->SetKey(std::move(key)); }
    void SetEquipped(bool isEquipped) { m_equippedObject->SetActive(isEquipped); }
    void SetOnClick(std::function<void()> onClick) { m_button->SetOnClick(this, std::move(onClick)); }

    void SetIcon(std::shared_ptr<Sprite> icon, bool hasBack)
    {
        m_iconImg->SetSprite(std::move(icon));
        m_backObject->SetActive(hasBack);
    }

private:
    Ref<Button> m_button;
    Ref<Text> m_text;
    Ref<SceneObject> m_equippedObject;
    OptionalRef<Image> m_iconImg;
    OptionalRef<SceneObject> m_backObject;

    TRELLIS_DESCRIBE(CharacterPartCategoryItem, m_button, m_text, m_equippedObject, m_iconImg, m_backObject)
};

TRELLIS_COMPONENT(CharacterPartCategoryItem);
TRELLIS_COMPONENT(CharacterPartCategoryTabBar);

void CharacterPartCategoryTabBar::Render(PanelSteps const& steps, Wardrobe const& wardrobe)
{
    if (m_groupItems.empty())
        AddGroups();
    for (auto const& group : PartCategoryGroups())
    {
        auto const isEquipped = std::ranges::any_of(group.Categories, [&](auto category) { return wardrobe.SelectedPart(category); });
        m_groupItems[static_cast<size_t>(group.Group)]->SetEquipped(isEquipped);
    }
    m_categoryGroupList->SetActive(steps.Step() == ListStepState::CategoryGroup);
    m_categoryList->SetActive(steps.Step() == ListStepState::CategoryList);
    if (m_categoryList->IsActive())
        RenderCategories(GroupOf(steps.SelectedCategoryGroup()), wardrobe);
}

void CharacterPartCategoryTabBar::AddGroups()
{
    for (auto const& group : PartCategoryGroups())
    {
        auto const item = Instantiate<CharacterPartCategoryItem>("Screens/Customizing/CategoryGroupItem", m_categoryGroupList.Get());
        item->SetName(std::string(group.NameKey));
        item->SetIcon(m_iconAtlas->GetSprite(group.IconName), group.Categories.empty());
        item->SetOnClick([this, group = group.Group] { CategoryGroupSelected(group); });
        m_groupItems.push_back(item);
    }
}

void CharacterPartCategoryTabBar::RenderCategories(PartCategoryGroup const& group, Wardrobe const& wardrobe)
{
    while (m_categoryItems.size() < group.Categories.size())
        m_categoryItems.push_back(Instantiate<CharacterPartCategoryItem>("Screens/Customizing/CategoryItem", m_categoryList.Get()));

    for (size_t index = 0; index < m_categoryItems.size(); ++index)
    {
        auto& item = *m_categoryItems[index];
        item.Node().SetActive(index < group.Categories.size());
        if (!item.Node().IsActive())
            continue;
        auto const category = group.Categories[index];
        item.SetName(NameKeyOf(category));
        item.SetEquipped(wardrobe.SelectedPart(category) != nullptr);
        item.SetOnClick([this, category] { CategorySelected(category); });
    }
}

}
