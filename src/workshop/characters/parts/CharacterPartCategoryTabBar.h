#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"
#include "workshop/characters/parts/CharacterPartItemModel.h"
#include "workshop/characters/parts/PanelSteps.h"

namespace Plumvine::Workshop
{

class CharacterPartCategoryListAdapter;
class CharacterPartSubCategoryListAdapter;

// The first two steps of the editor's panel: the groups, and the categories of one. Those in which a part is worn carry a mark.
class CharacterPartCategoryTabBar final : public CorvelleBehaviour
{
public:
    void Setup();
    void UpdateListStepState(ListStepState);
    void UpdateEquipGroup(List<CharacterPartItemModel> const& worn);

    Signal<CharacterPartCategoryGroup> SelectedCategoryGroup;
    Signal<CharacterPartCategory> SelectedCategory;

private:
    void OnCategoryGroupSelected(int index);
    void OnCategorySelected(int index);

    Ref<CharacterPartCategoryListAdapter> m_categoryGroupListAdapter;
    Ref<CharacterPartSubCategoryListAdapter> m_categoryListAdapter;

    TRELLIS_DESCRIBE(CharacterPartCategoryTabBar, m_categoryGroupListAdapter, m_categoryListAdapter)
};

}
