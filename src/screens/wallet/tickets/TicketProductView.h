#pragma once

#include "models/wallet/TicketProducts.h"
#include "ui/UIBase.h"

#include <functional>

namespace Plumvine::Screens
{

struct TicketProductViewParameter
{
    using ProductTextBuilder = std::function<std::string(TicketProductType, TicketProductModel const&)>;

    // Without them it shows the bare numbers of tickets and coins.
    ProductTextBuilder ProductNameTextBuilder;
    ProductTextBuilder CoinCountTextBuilder;
};

// A pack of tickets, or the sum of several. Its layout gives the icon the colour of rental tickets, and that of possession tickets for
// the state On.
class TicketProductView final : public UIBase
{
public:
    void SetProduct(TicketProductType, TicketProductModel const&);

private:
    Ref<Text> m_nameText;
    Ref<Text> m_discountText;
    Ref<Text> m_coinText;

    TRELLIS_DESCRIBE(TicketProductView, m_nameText, m_discountText, m_coinText);
};

}
