#include "workshop/characters/parts/PanelSteps.h"

namespace Plumvine::Workshop
{

using Category = CharacterPartCategory;
using Group = CharacterPartCategoryGroup;

void PanelSteps::SelectGroup(Group group)
{
    m_group = group;
    if (group == Group::Equip)
        SelectCategory(Category::Equip);
    else if (group == Group::Preset)
        SelectCategory(Category::Preset);
    else
        m_step = ListStepState::CategoryList;
}

void PanelSteps::SelectCategory(Category category)
{
    m_category = category;
    m_step = category == Category::BodySkin ? ListStepState::Dyeing : ListStepState::Parts;
}

void PanelSteps::OnClickEquipModel(Category category)
{
    if (GroupHolding(category) != Group::None)
        SelectCategory(category);
}

void PanelSteps::OnBackListStepState()
{
    using enum ListStepState;
    if (m_step == Dyeing)
        m_step = m_category == Category::BodySkin ? CategoryList : Parts;
    else if (m_step != Parts || m_category == Category::Equip || m_category == Category::Preset)
        m_step = CategoryGroup;
    else if (m_group == Group::Equip)
        SelectCategory(Category::Equip);
    else
        m_step = CategoryList;
}

}
