#pragma once

#include "core/List.h"
#include "engine/lists/RecyclingGrid.h"
#include "models/wallet/ShopProductModel.h"

namespace Plumvine::Screens
{

class ShopProductGridItemView;

class ShopProductGridItemViewHolder final : public ViewsHolder
{
public:
    Ref<ShopProductGridItemView> ItemView;
};

// The passes on sale.
class ShopProductGridAdapter final : public GridAdapter<ShopProductGridItemViewHolder>
{
public:
    void OnSetup(Callback<ShopProductModel const&> onClick);
    void UpdateUI(List<ShopProductModel> const&, std::optional<int64_t> ownCoin);

private:
    void OnCellViewsHolderCreated(ShopProductGridItemViewHolder&) override;
    void UpdateCellViewsHolder(ShopProductGridItemViewHolder&) override;

    List<ShopProductModel> m_items;
    std::optional<int64_t> m_ownCoin;
    Callback<ShopProductModel const&> m_onClick;
};

}
