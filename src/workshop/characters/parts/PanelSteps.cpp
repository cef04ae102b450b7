#include "workshop/characters/parts/PanelSteps.h"

namespace Plumvine::Workshop
{

using Category = CharacterPartCategory;
using Group = CharacterPartCategoryGroup;

void PanelSteps::OnPartCategoryGroupSelected(Group group)
{
    m_selectedCategoryGroup = group;
    if (group == Group::Equip)
        OnPartCategorySelected(Category::Equip);
    else if (group == Group::Preset)
        OnPartCategorySelected(Category::Preset);
    else
        m_listStepState = ListStepState::CategoryList;
}

void PanelSteps::OnPartCategorySelected(Category category)
{
    m_selectedCategory = category;
    m_listStepState = category == Category::BodySkin ? ListStepState::Dyeing : ListStepState::Parts;
}

void PanelSteps::OnClickEquipModel(Category category)
{
    if (GroupHolding(category) != Group::None)
        OnPartCategorySelected(category);
}

bool PanelSteps::IsNoneCategoryList() const
{
    return m_selectedCategory == Category::Equip || m_selectedCategory == Category::Preset || m_selectedCategory == Category::BodySkin;
}

void PanelSteps::OnBackListStepState()
{
    using enum ListStepState;
    if (m_listStepState == Dyeing)
        m_listStepState = IsNoneCategoryList() ? CategoryList : Parts;
    else if (m_listStepState != Parts || IsNoneCategoryList())
        m_listStepState = CategoryGroup;
    else if (m_selectedCategoryGroup == Group::Equip)
        ResetCategoryGroupToEquip();
    else
        m_listStepState = CategoryList;
}

}
