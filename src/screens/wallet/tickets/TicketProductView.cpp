#include "screens/wallet/tickets/TicketProductView.h"

#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/wallet/products/ProductItemView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(TicketProductView);

void TicketProductView::SetProduct(TicketProductType type, TicketProductModel const& product)
{
    auto const& [nameBuilder, coinBuilder] = ParameterAs<TicketProductViewParameter>();
    auto const offer = ProductOffer::Of(product);
    m_nameText->SetText(nameBuilder ? nameBuilder(type, product) : offer.Name);
    m_discountText->SetText(offer.Discount);
    m_coinText->SetText(coinBuilder ? coinBuilder(type, product) : offer.Price);
    ShowState(Node(), ControlState::On, type == TicketProductType::Possession);
}

}
