#pragma once

#include "engine/tasks/Task.h"
#include "screens/wallet/tickets/TicketBasket.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class CoinService;
class ContentService;
class TicketService;
}

namespace Plumvine::Screens
{

struct TicketPurchaseOnceScreenState
{
    bool IsLoading = false; // The balance is being read again.
    bool IsPurchasing = false;
    bool IsFetched = false;
    std::string NovelTitle;
    int64_t CoinCount = 0;
    int64_t CatalogVersion = -1;
    TicketBasket Basket;
};

class TicketPurchaseOnceScreenPresenter final : public Presenter<TicketPurchaseOnceScreenState>
{
public:
    TicketPurchaseOnceScreenPresenter(
        Ref<Services::ContentService>, Ref<Services::CoinService>, Ref<Services::TicketService>, int64_t novelId, TicketProductType);

    // The first fetch proposes a combination; a later one keeps what still fits of the reader's.
    Task<bool> FetchAsync();
    Task<> FetchOwnCoinCountAsync();

    void SetCount(int64_t productId, int count);
    Task<bool> PurchaseAsync();

private:
    PurchaseTicketModel BuildPurchase() const;

    Ref<Services::ContentService> m_contentService;
    Ref<Services::CoinService> m_coinService;
    Ref<Services::TicketService> m_ticketService;
    int64_t m_novelId;
    TicketProductType m_productType;
};

}
