#pragma once

#include "engine/lists/RecyclingGrid.h"
#include "workshop/characters/parts/PartListEntry.h"

#include <map>

namespace Trellis
{
class Texture;
}

namespace Plumvine::Workshop
{

class CharacterPartItemViewsHolder;
class Wardrobe;

// The grid of one category of a wardrobe. Its order is fixed when the list is built, so that no cell moves from under the finger.
class CharacterPartListAdapter final : public GridAdapter<ViewsHolder>
{
public:
    void Setup(Ref<Wardrobe const> wardrobe) { m_wardrobe = std::move(wardrobe); }

    // Builds the list and shows its start.
    void ResetItemList(CharacterPartCategory);
    // Moves the mark, and brings the dye button below the marked cell into view.
    void UpdateVisibleViewsHolders();

    // Null stands for a portrait that could not be drawn.
    void SetPortraitTexture(int presetIndex, std::shared_ptr<Texture>);
    bool HasPortraitTexture(int presetIndex) const { return m_portraitTextures.contains(presetIndex); }

    Signal<PartListEntry const&> Clicked;
    Signal<> ClickedDyeing;

private:
    void OnCellViewsHolderCreated(ViewsHolder&) override;
    void UpdateCellViewsHolder(ViewsHolder&) override;
    void OnUpdateModel(CharacterPartItemViewsHolder&, PartListEntry const&) const;
    // Of the entry that is selected, or -1.
    int FindModelIndex() const;
    std::shared_ptr<Texture> PortraitTexture(CharacterPartItemModel_Preset const&) const;

    Ref<Wardrobe const> m_wardrobe;
    std::vector<PartListEntry> m_models;
    std::map<int, std::shared_ptr<Texture>> m_portraitTextures;
};

}
