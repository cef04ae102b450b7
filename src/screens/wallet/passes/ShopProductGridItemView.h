#pragma once

#include "engine/objects/Signal.h"
#include "models/wallet/ShopProductModel.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

// "-" for a pass that the shop item table lacks.
std::string NameOf(ShopProductModel const&);

struct ShopProductGridIViewParameter
{
    Callback<ShopProductModel const&> OnClick;
};

// A pass with its price, in the shop's grid and in the purchase popup.
class ShopProductGridItemView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // A price above the balance stands out.
    void SetItem(ShopProductModel const&, std::optional<int64_t> ownCoin = std::nullopt);

private:
    Ref<Button> m_button;
    Ref<Image> m_productImage;
    Ref<Text> m_productNameText;
    Ref<Text> m_priceText;
    ShopProductModel m_item;
    std::optional<std::string> m_spriteName;

    TRELLIS_DESCRIBE(ShopProductGridItemView, m_button, m_productImage, m_productNameText, m_priceText);
};

}
