#pragma once

#include "engine/lists/RecyclingGrid.h"
#include "workshop/characters/parts/CharacterPartItemModel.h"

namespace Plumvine::Workshop
{

// The palette of a part. A colour of the part that the palette lacks stands at the end for as long as the part has it.
class DyeingItemListAdapter final : public GridAdapter<ViewsHolder>
{
public:
    void ResetItems(CharacterPartItemModel const&);
    void ScrollToSelectedColor() { ScrollToCell(m_selectedIndex); }

    // Not for the colour that the part has.
    Signal<DyeingColorModel> ColorSelected;

private:
    void OnCellViewsHolderCreated(ViewsHolder&) override;
    void UpdateCellViewsHolder(ViewsHolder&) override;

    std::vector<DyeingColorModel> m_dyeingColors;
    int m_selectedIndex = -1;
};

}
