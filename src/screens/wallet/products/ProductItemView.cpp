#include "screens/wallet/products/ProductItemView.h"

#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ProductItemViewBase);
TRELLIS_COMPONENT(CoinProductItemView);
TRELLIS_COMPONENT(TicketProductListItemView);
TRELLIS_COMPONENT(SharedTicketProductListItemView);

namespace
{

ProductOffer OfTickets(auto const& pack, bool isAvailable)
{
    return {
        .Name = UIService::GetString("COMMON_TEXT_TICKET_AMOUNT", pack.TicketCount),
        .Discount = pack.DiscountedCoinCount > 0 ? UIService::GetString("NOVEL_TEXT_COIN_DISCOUNT", pack.DiscountedCoinCount) : "",
        .Price = UIService::GetString("COMMON_TEXT_COIN", pack.CoinCount),
        .IsAvailable = isAvailable,
    };
}

}

ProductOffer ProductOffer::Of(CoinProductModel const& product)
{
    return {.Name = UIService::GetString("COMMON_TEXT_COIN", product.CoinCount), .Price = product.PriceString};
}

ProductOffer ProductOffer::Of(TicketProductModel const& product)
{
    return OfTickets(product, product.IsAvailable);
}

ProductOffer ProductOffer::Of(SharedTicketProductModel const& product)
{
    return OfTickets(product, true);
}

void ProductItemViewBase::Show(ProductOffer const& offer, Callback<> onClick)
{
    m_iconImage->SetSprite(m_icon);
    m_nameText->SetText(offer.Name);
    m_discountedCoinCountText->SetText(offer.Discount);
    m_priceText->SetText(offer.Price);
    m_button->SetInteractable(offer.IsAvailable);
    m_button->SetOnClick(this, std::move(onClick));
    ShowState(Node(), ControlState::Disabled, !offer.IsAvailable);
}

}
