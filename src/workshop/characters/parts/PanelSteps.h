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
    ListStepState Step() const { return m_listStepState; }
    CharacterPartCategoryGroup SelectedCategoryGroup() const { return m_selectedCategoryGroup; }
    CharacterPartCategory SelectedCategory() const { return m_selectedCategory; }

    // The worn parts and the presets have no categories to choose from, and the skin has nothing but colours: those steps are left out.
    void OnPartCategoryGroupSelected(CharacterPartCategoryGroup);
    void OnPartCategorySelected(CharacterPartCategory);
    void OnSelectedDyeingModel() { m_listStepState = ListStepState::Dyeing; }

    // From the list of worn parts to the category of one, if that is offered. The way back then leads to that list.
    void OnClickEquipModel(CharacterPartCategory);
    void OnBackListStepState();

private:
    void ResetCategoryGroupToEquip() { OnPartCategoryGroupSelected(CharacterPartCategoryGroup::Equip); }
    // Those that hold no parts of a single type.
    bool IsNoneCategoryList() const;

    ListStepState m_listStepState = ListStepState::CategoryGroup;
    CharacterPartCategoryGroup m_selectedCategoryGroup = CharacterPartCategoryGroup::Equip;
    CharacterPartCategory m_selectedCategory = CharacterPartCategory::None;
};

}
