/*
 * Links the row of groups with the row of categories and translates their positions into
 * enumerators for the panel. A tap on a group first fills the category row and is then passed on;
 * a tap on a category is read against the group that this row holds. Setup has to run first, as it
 * creates the group buttons and connects both rows.
 */
#include "workshop/characters/parts/CharacterPartCategoryTabBar.h"

#include "engine/layout/ComponentRegistry.h"
#include "workshop/characters/parts/CharacterPartCategoryListAdapter.h"

#include <algorithm>

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CharacterPartCategoryTabBar);

using Group = CharacterPartCategoryGroup;

namespace
{

std::vector<CharacterPartCategoryListAdapter::Model> IconCatergoryGroup()
{
    // Same order as PartCategoryGroups(), since a tapped position is looked up there and marks are
    // set by position.
    return {
        {Group::Equip, "icWearing36"},
        {Group::Preset, "icPreset36"},
        {Group::Head, "icCustomCate36_head"},
        {Group::Body, "icCustomCate36_body"},
        {Group::Cloth, "icCustomCate36_cloth"},
        {Group::Accessory, "icCustomCate36_accessory"},
    };
}

}

void CharacterPartCategoryTabBar::Setup()
{
    m_categoryGroupListAdapter->ResetItems(IconCatergoryGroup());
    m_categoryGroupListAdapter->SelectedIndex.Connect(this, [this](int index) { OnCategoryGroupSelected(index); });
    m_categoryListAdapter->SelectedIndex.Connect(this, [this](int index) { OnCategorySelected(index); });
}

void CharacterPartCategoryTabBar::UpdateListStepState(ListStepState state)
{
    m_categoryGroupListAdapter->Node().SetActive(state == ListStepState::CategoryGroup);
    m_categoryListAdapter->Node().SetActive(state == ListStepState::CategoryList);
}

void CharacterPartCategoryTabBar::UpdateEquipGroup(List<CharacterPartItemModel> const& worn)
{
    // The skin colour counts as worn from the start, so Body is marked even for an empty outfit.
    std::set categories{CharacterPartCategory::BodySkin};
    for (auto const& part : worn)
        categories.insert(part.Category());

    std::set<Group> groups;
    // Worn parts that are not offered, such as a Muffler, add None here, which marks no button.
    std::ranges::transform(categories, std::inserter(groups, groups.end()), GroupHolding);
    m_categoryGroupListAdapter->UpdateEquipGroup(groups);
    m_categoryListAdapter->UpdateEquipGroup(std::move(categories));
}

void CharacterPartCategoryTabBar::OnCategoryGroupSelected(int index)
{
    auto const group = PartCategoryGroups().at(static_cast<size_t>(index)).Group;
    // The row is filled before the signal, so a listener that shows it finds the new group's
    // categories.
    m_categoryListAdapter->ResetItems(group);
    SelectedCategoryGroup(group);
}

void CharacterPartCategoryTabBar::OnCategorySelected(int index)
{
    SelectedCategory(GroupOf(m_categoryListAdapter->SelectedGroupIndex()).Categories.at(static_cast<size_t>(index)));
}

}
