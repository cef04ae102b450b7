/*
 * Declares the two rows of buttons that the tab bar places behind one another: first the groups,
 * then the categories of the chosen group. Both send the position of the tapped button through
 * SelectedIndex, and the receiver has to look up what stands there.
 */
#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"
#include "workshop/characters/parts/CharacterPartCategory.h"

#include <memory>
#include <set>

namespace Trellis
{
class SpriteAtlas;
}

namespace Plumvine::Workshop
{

class CharacterPartCategoryItemViewsHolder;
class CharacterPartSubCategoryItemViewsHolder;

// The row of groups, in the order of their values.
class CharacterPartCategoryListAdapter final : public CorvelleBehaviour
{
public:
    using Model = std::pair<CharacterPartCategoryGroup, std::string_view>; // With the name of its icon.

    void ResetItems(std::vector<Model> const&);
    void UpdateEquipGroup(std::set<CharacterPartCategoryGroup> const& equipped);

    Signal<int> SelectedIndex;

private:
    Ref<CharacterPartCategoryItemViewsHolder> CreateViewsHolder(int itemIndex);

    std::shared_ptr<SpriteAtlas> m_iconAtlas;
    std::vector<Ref<CharacterPartCategoryItemViewsHolder>> m_cells;

    TRELLIS_DESCRIBE(CharacterPartCategoryListAdapter, m_iconAtlas)
};

// The categories of one group.
class CharacterPartSubCategoryListAdapter final : public CorvelleBehaviour
{
public:
    void ResetItems(CharacterPartCategoryGroup);
    void UpdateEquipGroup(std::set<CharacterPartCategory> equipped);

    CharacterPartCategoryGroup SelectedGroupIndex() const { return m_selectedgroupIndex; }

    Signal<int> SelectedIndex;

private:
    Ref<CharacterPartSubCategoryItemViewsHolder> CreateViewsHolder(int itemIndex);
    void UpdateViewsHolders();

    // Equip has no categories, so marks can be updated before a group has been chosen and before
    // there are cells.
    CharacterPartCategoryGroup m_selectedgroupIndex = CharacterPartCategoryGroup::Equip;
    std::set<CharacterPartCategory> m_cacheEquipGroup;
    // Grows to the longest category list shown so far; those beyond the current group's are
    // inactive.
    std::vector<Ref<CharacterPartSubCategoryItemViewsHolder>> m_cells;
};

}
