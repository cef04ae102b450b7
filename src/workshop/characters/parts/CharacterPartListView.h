#pragma once

#include "engine/lists/RecyclingGrid.h"
#include "engine/tasks/Task.h"
#include "workshop/characters/parts/PartListEntry.h"

#include <map>

namespace Trellis
{
class Texture;
}

namespace Plumvine::Workshop
{

class CharacterPartItem;
class Wardrobe;

// The grid of one category of a wardrobe. Its order is fixed when the list is built, so that no cell moves from under the finger.
class CharacterPartListView final : public GridAdapter<ViewsHolder>
{
public:
    void Setup(Ref<Wardrobe const> wardrobe) { m_wardrobe = std::move(wardrobe); }

    // Builds the list and shows its start.
    void RefreshList(CharacterPartCategory);
    // Moves the mark, and brings the dye button below the marked cell into view.
    void UpdateVisibleViewsHolders();

    // Renders the presets' portraits one after another, those of the wardrobe's gender first.
    Task<> InitPresetPortraitTexture();

    Signal<PartListEntry const&> EntryClicked;
    Signal<> DyeingClicked;

private:
    void OnCellViewsHolderCreated(ViewsHolder&) override;
    void UpdateCellViewsHolder(ViewsHolder&) override;
    CharacterPartItemModel_Preset const* NextPresetToPortray() const;

    Ref<Wardrobe const> m_wardrobe;
    std::vector<PartListEntry> m_models;
    std::map<int, std::shared_ptr<Texture>> m_portraits; // By the index of the preset; null for one that failed.
};

using CharacterPartListAdapter = CharacterPartListView;
using CharacterPartItemViewsHolder = CharacterPartItem;

}
