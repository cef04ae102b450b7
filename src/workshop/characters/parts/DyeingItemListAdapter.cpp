#include "workshop/characters/parts/DyeingItemListAdapter.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(DyeingItemListAdapter);

void DyeingItemListAdapter::ResetItems(CharacterPartItemModel const& model)
{
    m_dyeingColors = model.DyeingPalette().Colors.Items();
    if (model.UnknownDyeingColor)
        m_dyeingColors.push_back(*model.UnknownDyeingColor);
    m_selectedIndex = model.SelectedDyeingColor().Index;
    ResetCells(static_cast<int>(m_dyeingColors.size()));
}

void DyeingItemListAdapter::OnCellViewsHolderCreated(ViewsHolder& cell)
{
    cell.Root().Find<Button>()->OnClick(this,
        [this, &cell]
        {
            if (cell.ItemIndex() != m_selectedIndex)
                ColorSelected(m_dyeingColors.at(static_cast<size_t>(cell.ItemIndex())));
        });
}

void DyeingItemListAdapter::UpdateCellViewsHolder(ViewsHolder& cell)
{
    cell.Root().Child("Color")->Find<Image>()->SetColour(m_dyeingColors.at(static_cast<size_t>(cell.ItemIndex())).Source.Main);
    ShowState(cell.Root(), ControlState::On, cell.ItemIndex() == m_selectedIndex);
}

}
