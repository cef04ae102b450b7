#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"
#include "screens/wallet/tickets/TicketBasket.h"
#include "ui/controls/IntStepper.h"

namespace Plumvine::Screens
{

struct ProductOffer;

// A pack of tickets, or the sum of several. Its layout gives the icon the colour of rental tickets, and that of possession tickets for
// the state On.
class TicketProductView final : public CorvelleBehaviour
{
public:
    void Show(ProductOffer const&);

private:
    Ref<Text> m_nameText;
    Ref<Text> m_discountText;
    Ref<Text> m_coinText;

    TRELLIS_DESCRIBE(TicketProductView, m_nameText, m_discountText, m_coinText);
};

// A pack with the number of it that the reader wants.
class ModifiableTicketProductListItemView final : public CorvelleBehaviour
{
public:
    void SetItem(ModifiableTicketProductListItem const&);

    // With the pack's id, and only for what the reader did.
    Signal<int64_t, int> CountChanged;

private:
    void OnCreated() override;
    void OnEndEdit(std::string const& text);
    void ShowCount();

    Ref<TicketProductView> m_productView;
    Ref<IntStepper> m_stepper;
    Ref<InputField> m_countInputField;
    ModifiableTicketProductListItem m_item;

    TRELLIS_DESCRIBE(ModifiableTicketProductListItemView, m_productView, m_stepper, m_countInputField);
};

}
