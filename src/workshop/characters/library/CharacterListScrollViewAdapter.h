#pragma once

#include "engine/lists/RecyclingGrid.h"
#include "workshop/characters/library/CharacterManagementScreenPresenter.h"

namespace Plumvine::Workshop
{

using CharacterItemViewsHolder = ViewsHolder;

// A grid of characters with their portraits and names, and of the cells that stand before them.
class CharacterListScrollViewAdapter final : public GridAdapter<CharacterItemViewsHolder>
{
public:
    // The id 0 marks the narration.
    void Render(List<ICharacterItemModel> const&, std::vector<int64_t> selectedIds);

    Signal<ICharacterItemModel const&> ItemClicked;

private:
    void OnCellViewsHolderCreated(CharacterItemViewsHolder&) override;
    void UpdateCellViewsHolder(CharacterItemViewsHolder&) override;

    List<ICharacterItemModel> m_models;
    std::vector<int64_t> m_selectedIds;
};

using CharacterSelectionAdapter = CharacterListScrollViewAdapter;

}
