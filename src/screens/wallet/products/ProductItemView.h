#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/drawing/Sprite.h"
#include "engine/objects/Signal.h"
#include "models/wallet/CoinProductModel.h"
#include "models/wallet/SharedTicketProducts.h"
#include "models/wallet/TicketProducts.h"

namespace Plumvine::Screens
{

// One line of a price list, in final texts.
struct ProductOffer
{
    std::string Name;
    std::string Discount;
    std::string Price;
    bool IsAvailable = true;

    static ProductOffer Of(CoinProductModel const&);
    static ProductOffer Of(TicketProductModel const&);
    static ProductOffer Of(SharedTicketProductModel const&);
};

// The root of "Screens/Wallet/ProductItem". Its Include names the class for the kind of product, and the icon.
class ProductItemViewBase : public CorvelleBehaviour
{
protected:
    void Show(ProductOffer const&, Callback<> onClick);

private:
    std::shared_ptr<Sprite> m_icon;
    Ref<Image> m_iconImage;
    Ref<Text> m_nameText;
    Ref<Text> m_discountedCoinCountText;
    Ref<Text> m_priceText;
    Ref<Button> m_button;

    TRELLIS_DESCRIBE(ProductItemViewBase, m_icon, m_iconImage, m_nameText, m_discountedCoinCountText, m_priceText, m_button);
};

template<class Model>
struct ProductItemViewParameter
{
    Model Product;
    Callback<Model const&> OnClick;
};

template<class Model>
class ProductItemView final : public ProductItemViewBase
{
public:
    // Again for each product that the row is to show.
    void OnSetup(ProductItemViewParameter<Model> const& parameter)
    {
        Show(ProductOffer::Of(parameter.Product), {this, [parameter] { parameter.OnClick(parameter.Product); }});
    }
};

using CoinProductItemView = ProductItemView<CoinProductModel>;
using CoinProductItemViewParameter = ProductItemViewParameter<CoinProductModel>;
using TicketProductListItemView = ProductItemView<TicketProductModel>;
using TicketProductListItemViewParameter = ProductItemViewParameter<TicketProductModel>;
using SharedTicketProductListItemView = ProductItemView<SharedTicketProductModel>;
using SharedTicketProductListItemViewParameter = ProductItemViewParameter<SharedTicketProductModel>;

}
