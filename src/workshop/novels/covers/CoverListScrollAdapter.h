#pragma once

#include "core/List.h"
#include "engine/lists/RecyclingGrid.h"
#include "workshop/novels/covers/CoverPictures.h"

namespace Plumvine::Workshop
{

class CoverScrollItem;

struct CoverItemViewsHolder final : ViewsHolder
{
    Ref<CoverScrollItem> Item;
};

// The grid of covers.
class CoverListScrollAdapter final : public GridAdapter<CoverItemViewsHolder>
{
public:
    void Setup(CoverPictures pictures) { m_pictures = std::move(pictures); }
    void SetItemListener(Callback<int> onSelect, Callback<> onBrowse, Callback<int> onDelete);

    // Other entries than before are scrolled to the marked one.
    void ResetItems(List<ICoverItemModel> const&);

private:
    void OnCellViewsHolderCreated(CoverItemViewsHolder&) override;
    void UpdateCellViewsHolder(CoverItemViewsHolder&) override;
    void Select(int index) const;

    List<ICoverItemModel> m_items;
    CoverPictures m_pictures;
    Callback<int> m_onSelect;
    Callback<> m_onBrowse;
    Callback<int> m_onDelete;
};

}
