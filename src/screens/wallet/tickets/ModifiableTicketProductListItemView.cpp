#include "screens/wallet/tickets/ModifiableTicketProductListItemView.h"

#include "engine/base/Ascii.h"
#include "engine/controls/ControlState.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/wallet/products/ProductListView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(TicketProductView);
TRELLIS_COMPONENT(ModifiableTicketProductListItemView);

void TicketProductView::Show(ProductOffer const& offer)
{
    m_nameText->SetText(offer.Name);
    m_discountText->SetText(offer.Discount);
    m_coinText->SetText(offer.Price);
    ShowState(Node(), ControlState::Disabled, !offer.IsAvailable);
}

void ModifiableTicketProductListItemView::OnCreated()
{
    m_stepper->OnValueChanged.Connect(this,
        [this](int count)
        {
            if (count != m_item.Count)
                CountChanged(m_item.Product.Id, count);
        });
    m_countInputField->EndEdit.Connect(this, [this](auto const& text) { OnEndEdit(text); });
}

void ModifiableTicketProductListItemView::SetItem(ModifiableTicketProductListItem const& item)
{
    m_item = item;
    auto offer = ProductOffer::OfTickets(item.Product.TicketCount, item.Product.CoinCount, item.Product.DiscountedCoinCount);
    offer.IsAvailable = item.Product.IsAvailable;
    m_productView->Show(offer);
    m_stepper->SetMaxValue(item.MaxCount);
    m_stepper->SetValue(item.Count);
    ShowCount();
    m_countInputField->SetInteractable(item.MaxCount > 0);
}

void ModifiableTicketProductListItemView::OnEndEdit(std::string const& text)
{
    if (auto const count = ParseNumber<int>(text))
        m_stepper->SetValue(*count);
    ShowCount();
}

void ModifiableTicketProductListItemView::ShowCount()
{
    m_countInputField->SetTextWithoutNotify(std::to_string(m_item.Count));
}

}
