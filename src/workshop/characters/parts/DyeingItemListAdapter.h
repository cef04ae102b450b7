#pragma once

#include "engine/lists/RecyclingGrid.h"
#include "workshop/characters/parts/CharacterPartItemModel.h"

namespace Plumvine::Workshop
{

class PartThumbnail;

class DyeingItemViewsHolder final : public ViewsHolder
{
public:
    void Bind(std::function<void()> onClick);
    void SetColor(Color);
    void SetSelected(bool isSelected);
};

// The palette of a part, beside its picture. A colour of the part that the palette lacks stands at the end for as long as the part has it.
class DyeingItemListAdapter final : public GridAdapter<DyeingItemViewsHolder>
{
public:
    void ResetItems(CharacterPartItemModel const&);
    void SetModelTexture(std::string const& resourceId);
    void ScrollToSelectedColor() { ScrollToCell(m_selectedIndex); }

    // Not for the colour that the part has.
    Signal<DyeingColorModel> SelectedColor;

private:
    void OnCellViewsHolderCreated(DyeingItemViewsHolder&) override;
    void UpdateCellViewsHolder(DyeingItemViewsHolder&) override;
    void OnClickItem(DyeingItemViewsHolder const&);

    Ref<PartThumbnail> m_modelImage;
    std::vector<DyeingColorModel> m_dyeingColors;
    int m_selectedIndex = -1;

    TRELLIS_DESCRIBE(DyeingItemListAdapter, m_modelImage)
};

}
