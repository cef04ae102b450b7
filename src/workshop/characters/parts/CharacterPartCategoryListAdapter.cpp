/*
 * Fills the two rows of category buttons and reports taps as indices. Each button is bound once,
 * to the position at which it was created, and the listener turns that position back into a group
 * or category. The row of groups is rebuilt from the models it is given, while the row of
 * categories keeps its buttons and relabels them for the group at hand. Marks for worn parts are
 * set separately, through UpdateEquipGroup.
 */
#include "workshop/characters/parts/CharacterPartCategoryListAdapter.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/text/Text.h"

namespace Plumvine::Workshop
{

// The button of a category.
class CharacterPartSubCategoryItemViewsHolder : public CorvelleBehaviour
{
public:
    void Bind(std::function<void()> onClick) { m_button->OnClick(this, std::move(onClick)); }
    void SetName(std::string key) { m_nameText->SetKey(std::move(key)); }
    void SetEquipped(bool isEquipped) { m_equippedObject->SetActive(isEquipped); }

private:
    Ref<Button> m_button;
    Ref<Text> m_nameText;
    Ref<SceneObject> m_equippedObject;

    TRELLIS_DESCRIBE(CharacterPartSubCategoryItemViewsHolder, m_button, m_nameText, m_equippedObject)
};

// That of a group also has an icon, on a tile when the group leads straight to a list.
class CharacterPartCategoryItemViewsHolder final : public CharacterPartSubCategoryItemViewsHolder
{
public:
    void SetIcon(CharacterPartCategoryGroup group, std::shared_ptr<Sprite> icon)
    {
        SetName(CATEGORY_NAME_BY_GROUP(group));
        m_iconImg->SetSprite(std::move(icon));
        // The tile shows for Equip and Preset, whose category lists are empty, and stays hidden
        // for Head or Cloth.
        m_backObject->SetActive(GroupOf(group).Categories.empty());
    }

private:
    Ref<Image> m_iconImg;
    Ref<SceneObject> m_backObject;

    TRELLIS_DESCRIBE(CharacterPartCategoryItemViewsHolder, m_iconImg, m_backObject)
};

TRELLIS_COMPONENT(CharacterPartSubCategoryItemViewsHolder);
TRELLIS_COMPONENT(CharacterPartCategoryItemViewsHolder);
TRELLIS_COMPONENT(CharacterPartCategoryListAdapter);
TRELLIS_COMPONENT(CharacterPartSubCategoryListAdapter);

void CharacterPartCategoryListAdapter::ResetItems(std::vector<Model> const& items)
{
    // The exchange empties m_cells before the loop below runs, so that the new cells are numbered
    // from 0 again.
    for (auto const& cell : std::exchange(m_cells, {}))
        cell->Node().Destroy();
    for (auto const& [group, iconName] : items)
    {
        // The size before the insertion is the new cell's own position: 0 for the first, 1 for the
        // second.
        m_cells.push_back(CreateViewsHolder(static_cast<int>(m_cells.size())));
        m_cells.back()->SetIcon(group, m_iconAtlas->GetSprite(iconName));
    }
}

void CharacterPartCategoryListAdapter::UpdateEquipGroup(std::set<CharacterPartCategoryGroup> const& equipped)
{
    // The position is taken for the group's value, so the models must have come in the order of
    // the enumeration. A None in the set matches no cell, as positions start at 0.
    for (size_t index = 0; index < m_cells.size(); ++index)
        m_cells[index]->SetEquipped(equipped.contains(static_cast<CharacterPartCategoryGroup>(index)));
}

Ref<CharacterPartCategoryItemViewsHolder> CharacterPartCategoryListAdapter::CreateViewsHolder(int itemIndex)
{
    auto const cell = Instantiate<CharacterPartCategoryItemViewsHolder>("Screens/Customizing/CategoryGroupItem", &Node());
    cell->Bind([this, itemIndex] { SelectedIndex(itemIndex); });
    return cell;
}

void CharacterPartSubCategoryListAdapter::ResetItems(CharacterPartCategoryGroup group)
{
    m_selectedgroupIndex = group;
    // Cells are only added here. After Head with its 8 categories, Body needs 3 and finds them
    // ready. A reused cell keeps its position, so its click handler stays right.
    while (m_cells.size() < GroupOf(group).Categories.size())
        m_cells.push_back(CreateViewsHolder(static_cast<int>(m_cells.size())));
    UpdateViewsHolders();
}

void CharacterPartSubCategoryListAdapter::UpdateEquipGroup(std::set<CharacterPartCategory> equipped)
{
    // The set is kept because a later change of group has to mark its cells without being told
    // again what is worn.
    m_cacheEquipGroup = std::move(equipped);
    UpdateViewsHolders();
}

Ref<CharacterPartSubCategoryItemViewsHolder> CharacterPartSubCategoryListAdapter::CreateViewsHolder(int itemIndex)
{
    auto const cell = Instantiate<CharacterPartSubCategoryItemViewsHolder>("Screens/Customizing/CategoryItem", &Node());
    cell->Bind([this, itemIndex] { SelectedIndex(itemIndex); });
    return cell;
}

void CharacterPartSubCategoryListAdapter::UpdateViewsHolders()
{
    auto const& categories = GroupOf(m_selectedgroupIndex).Categories;
    // Surplus cells are hidden, not destroyed: going from Head to Body leaves cells 3 to 7
    // inactive.
    for (size_t index = 0; index < m_cells.size(); ++index)
        m_cells[index]->Node().SetActive(index < categories.size());
    // There must be a cell for each category by now, which ResetItems sees to before it calls
    // this.
    for (size_t index = 0; index < categories.size(); ++index)
    {
        m_cells[index]->SetName(NameKeyOf(categories[index]));
        m_cells[index]->SetEquipped(m_cacheEquipGroup.contains(categories[index]));
    }
}

}
