#pragma once

#include "workshop/characters/parts/CharacterPartCategory.h"

namespace Plumvine::Workshop
{

enum class ListStepState
{
    None,
    CategoryGroup,
    CategoryList,
    Parts,
    Dyeing,
};

// The way through the editor's panel: from the groups to the categories of one, to the parts of one of those, to a part's colours.
class PanelSteps
{
public:
    ListStepState Step() const { return m_step; }
    CharacterPartCategoryGroup SelectedCategoryGroup() const { return m_group; }
    CharacterPartCategory SelectedCategory() const { return m_category; }

    // The worn parts and the presets have no categories to choose from, and the skin has nothing but colours: those steps are left out.
    void SelectGroup(CharacterPartCategoryGroup);
    void SelectCategory(CharacterPartCategory);
    void SelectDyeing() { m_step = ListStepState::Dyeing; }

    // From the list of worn parts to the category of one, if that is offered. The way back then leads to that list.
    void OnClickEquipModel(CharacterPartCategory);
    void OnBackListStepState();

private:
    ListStepState m_step = ListStepState::CategoryGroup;
    CharacterPartCategoryGroup m_group = CharacterPartCategoryGroup::Equip;
    CharacterPartCategory m_category = CharacterPartCategory::None;
};

}
