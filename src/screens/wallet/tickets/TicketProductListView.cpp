#include "screens/wallet/tickets/TicketProductListView.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/content/DescriptionView.h"
#include "screens/wallet/products/ProductListView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(TicketProductListView);

void TicketProductListView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<TicketProductListViewParameter>();
    m_purchaseOnceButton->OnClick(this, settings.OnClickPurchaseOnce);
    m_purchaseOnceText->SetKey(settings.ProductType == TicketProductType::Rental ? "NOVEL_TEXT_PURCHASE_RENTAL_TICKET_BUNDLE"
                                                                                 : "NOVEL_TEXT_PURCHASE_OWN_TICKET_BUNDLE");
    m_description->OnSetup(DescriptionViewParameter{DescriptionViewParameter::CreateTextBuilders(
        {"NOVEL_TEXT_TICKET_PURCHASE_GUIDE_FIRST", "NOVEL_TEXT_TICKET_PURCHASE_GUIDE_SECOND"})});
}

void TicketProductListView::SetProducts(List<TicketProductModel> const& products)
{
    std::vector<ProductOffer> offers;
    for (auto const& product : products)
    {
        auto& offer = offers.emplace_back(ProductOffer::OfTickets(product.TicketCount, product.CoinCount, product.DiscountedCoinCount));
        offer.IsAvailable = product.IsAvailable;
        offer.OnClick = {this, [this, product] { ParameterAs<TicketProductListViewParameter>().OnClickItem(product); }};
    }
    m_productList->SetOffers(offers);
}

void TicketProductListView::SetActivePurchaseOnceButton(bool isActive)
{
    m_purchaseOnceButton->Node().SetActive(isActive);
}

}
