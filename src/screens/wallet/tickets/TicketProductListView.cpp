#include "screens/wallet/tickets/TicketProductListView.h"

#include "core/extensions/SceneNodeUtility.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/content/DescriptionView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(TicketProductListView);

void TicketProductListView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<TicketProductListViewParameter>();
    m_purchaseOnceButton->OnClick(this, settings.OnClickPurchaseOnce);
    m_purchaseOnceText->SetKey(std::string(LookOf(settings.ProductType).PurchaseOnce));
    m_description->OnSetup(DescriptionViewParameter{DescriptionViewParameter::CreateTextBuilders(
        {"NOVEL_TEXT_TICKET_PURCHASE_GUIDE_FIRST", "NOVEL_TEXT_TICKET_PURCHASE_GUIDE_SECOND"})});
}

void TicketProductListView::SetProducts(List<TicketProductModel> const& products)
{
    auto const& onClick = ParameterAs<TicketProductListViewParameter>().OnClickItem;
    SceneNodeUtility::SetChildItems(*m_itemsContainer, products.Count(), *m_itemPrefab,
        [&](int index, auto& row) { row.OnSetup(TicketProductListItemViewParameter{products[static_cast<size_t>(index)], onClick}); });
}

void TicketProductListView::SetActivePurchaseOnceButton(bool isActive)
{
    m_purchaseOnceButton->Node().SetActive(isActive);
}

}
