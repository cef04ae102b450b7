#include "screens/wallet/tickets/TicketBasket.h"

#include <algorithm>

namespace Plumvine::Screens
{

namespace
{

int PacksWithin(int ticketCount, TicketProductModel const& pack)
{
    return pack.IsAvailable && pack.TicketCount > 0 ? std::max(ticketCount / pack.TicketCount, 0) : 0;
}

}

TicketBasket::TicketBasket(List<TicketProductModel> const& products, int maxTicketCount)
    : m_maxTicketCount(maxTicketCount)
{
    for (auto const& product : products)
        m_items.push_back({product});
    AdjustItemMaxCount();
}

TicketProductModel TicketBasket::CalculateSummary() const
{
    TicketProductModel summary{.Id = 0};
    for (auto const& item : m_items)
    {
        summary.TicketCount += item.Count * item.Product.TicketCount;
        summary.CoinCount += item.Count * item.Product.CoinCount;
        summary.DiscountedCoinCount += item.Count * item.Product.DiscountedCoinCount;
    }
    summary.IsAvailable = summary.CoinCount > 0;
    return summary;
}

void TicketBasket::SetCount(int64_t productId, int count)
{
    auto const item = std::ranges::find(m_items, productId, [](auto const& each) { return each.Product.Id; });
    if (item == m_items.end())
        return;
    item->Count = count;
    AdjustItemMaxCount();
}

void TicketBasket::SetBestItemCount()
{
    std::vector<TicketProductModel> packs;
    for (auto& item : m_items)
    {
        item.Count = 0;
        if (item.Product.IsAvailable && item.Product.TicketCount > 0)
            packs.push_back(item.Product);
    }
    AdjustItemMaxCount();
    std::ranges::stable_sort(packs, {}, [](auto const& pack) { return static_cast<double>(pack.CoinCount) / pack.TicketCount; });
    for (auto const& pack : packs)
    {
        auto const count = PacksWithin(m_maxTicketCount - CalculateSummary().TicketCount, pack);
        if (count == 0)
            return;
        SetCount(pack.Id, count);
    }
}

void TicketBasket::CheckOut()
{
    m_maxTicketCount -= CalculateSummary().TicketCount;
    for (auto& item : m_items)
        item.Count = 0;
    AdjustItemMaxCount();
}

void TicketBasket::AdjustItemMaxCount()
{
    auto room = m_maxTicketCount;
    for (auto& item : m_items)
    {
        item.MaxCount = PacksWithin(room, item.Product);
        item.Count = std::clamp(item.Count, 0, item.MaxCount);
        room -= item.Count * item.Product.TicketCount;
    }
}

}
