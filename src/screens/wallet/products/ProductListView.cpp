#include "screens/wallet/products/ProductListView.h"

#include "core/SceneNodeUtility.h"
#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ProductListItemView);
TRELLIS_COMPONENT(ProductListView);

ProductOffer ProductOffer::OfTickets(int ticketCount, int coinCount, int discountedCoinCount)
{
    return {
        .Name = UIService::GetString("COMMON_TEXT_TICKET_AMOUNT", ticketCount),
        .Discount = discountedCoinCount > 0 ? UIService::GetString("NOVEL_TEXT_COIN_DISCOUNT", discountedCoinCount) : "",
        .Price = UIService::GetString("COMMON_TEXT_COIN", coinCount),
    };
}

void ProductListItemView::Show(ProductOffer const& offer, std::shared_ptr<Sprite> icon)
{
    m_iconImage->SetSprite(std::move(icon));
    m_nameText->SetText(offer.Name);
    m_discountText->SetText(offer.Discount);
    m_priceText->SetText(offer.Price);
    m_button->SetInteractable(offer.IsAvailable);
    m_button->SetOnClick(this, offer.OnClick);
    ShowState(Node(), ControlState::Disabled, !offer.IsAvailable);
}

void ProductListView::SetOffers(std::vector<ProductOffer> const& offers)
{
    SceneNodeUtility::SetChildItems(Node(), static_cast<int>(offers.size()), *m_itemPrefab,
        [&](int index, ProductListItemView& row) { row.Show(offers[static_cast<size_t>(index)], m_icon); });
}

}
