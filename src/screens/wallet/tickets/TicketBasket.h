#pragma once

#include "models/wallet/TicketProducts.h"

#include <vector>

namespace Plumvine::Screens
{

struct ModifiableTicketProductListItem
{
    TicketProductModel Product;
    int MaxCount = 0;
    int Count = 0;
};

// How many of each pack the reader is about to buy. The tickets never add up to more than the limit, and earlier rows go first: raising
// one may lower those below it, never those above.
class TicketBasket
{
public:
    TicketBasket() = default;
    TicketBasket(List<TicketProductModel> const& products, int maxTicketCount);

    std::vector<ModifiableTicketProductListItem> const& Items() const { return m_items; }
    int MaxTicketCount() const { return m_maxTicketCount; }

    // The totals, as one pack. It is available when it costs anything.
    TicketProductModel CalculateSummary() const;

    // As many as fit. A pack that is not on the list is ignored.
    void SetCount(int64_t productId, int count);

    // Fills it with the packs that cost least per ticket, and stops at the first that does not fit.
    void SetBestItemCount();

    // After its purchase: it is empty, and the limit is lower by what it held.
    void CheckOut();

private:
    void AdjustItemMaxCount();

    std::vector<ModifiableTicketProductListItem> m_items;
    int m_maxTicketCount = 0;
};

}
