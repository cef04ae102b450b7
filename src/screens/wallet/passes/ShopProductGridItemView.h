#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "models/wallet/ShopProductModel.h"

namespace Plumvine::Screens
{

// "-" for a pass that the shop item table lacks.
std::string NameOf(ShopProductModel const&);

// A pass with its price, in the shop's grid and in the purchase popup.
class ShopProductGridItemView final : public CorvelleBehaviour
{
public:
    // A price above the balance stands out.
    void SetItem(ShopProductModel const&, std::optional<int64_t> ownCoin = std::nullopt);

private:
    Ref<Image> m_productImage;
    Ref<Text> m_productNameText;
    Ref<Text> m_priceText;
    std::optional<std::string> m_spriteName;

    TRELLIS_DESCRIBE(ShopProductGridItemView, m_productImage, m_productNameText, m_priceText);
};

}
