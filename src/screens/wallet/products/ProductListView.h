#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/drawing/Sprite.h"
#include "engine/objects/Signal.h"

namespace Plumvine::Screens
{

// One line of a price list, in final texts.
struct ProductOffer
{
    std::string Name;
    std::string Discount;
    std::string Price;
    bool IsAvailable = true;
    Callback<> OnClick;

    static ProductOffer OfTickets(int ticketCount, int coinCount, int discountedCoinCount);
};

class ProductListItemView final : public CorvelleBehaviour
{
public:
    void Show(ProductOffer const&, std::shared_ptr<Sprite> icon);

private:
    Ref<Image> m_iconImage;
    Ref<Text> m_nameText;
    Ref<Text> m_discountText;
    Ref<Text> m_priceText;
    Ref<Button> m_button;

    TRELLIS_DESCRIBE(ProductListItemView, m_iconImage, m_nameText, m_discountText, m_priceText, m_button);
};

// The price list of tickets or coins. Its layout, "Screens/Wallet/ProductList", takes the icon of the rows.
class ProductListView final : public CorvelleBehaviour
{
public:
    void SetOffers(std::vector<ProductOffer> const&);

private:
    Ref<ProductListItemView> m_itemPrefab;
    std::shared_ptr<Sprite> m_icon;

    TRELLIS_DESCRIBE(ProductListView, m_itemPrefab, m_icon);
};

using CoinProductItemView = ProductListItemView;
using TicketProductListItemView = ProductListItemView;
using SharedTicketProductListItemView = ProductListItemView;
using SharedTicketProductListView = ProductListView;

}
