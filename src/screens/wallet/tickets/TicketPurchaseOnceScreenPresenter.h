#pragma once

#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "screens/wallet/tickets/TicketBasket.h"
#include "ui/kit/Loadable.h"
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
    struct Fetched
    {
        std::string NovelTitle;
        int64_t CoinCount = 0;
        int64_t CatalogVersion = -1;
        TicketBasket Basket;
    };

    Loadable<Fetched> Content; // Loading while the balance is read again.
    bool IsPurchasing = false;
};

class TicketPurchaseOnceScreenPresenter final : public Presenter<TicketPurchaseOnceScreenState>
{
public:
    TicketPurchaseOnceScreenPresenter(
        Ref<Services::ContentService>, Ref<Services::CoinService>, Ref<Services::TicketService>, int64_t novelId, TicketProductType);

    // The first fetch proposes a combination; a later one keeps what still fits of the reader's.
    Task<bool> Fetch();

    // These need a fetch that has succeeded.
    Task<> FetchOwnCoinCount();
    void SetCount(int64_t productId, int count);
    // For the offer that the reader has agreed to: another one may have come meanwhile. Ends as cancelled while another is under way.
    Task<ErrorCode> Purchase(TicketPurchaseOnceScreenState::Fetched offer);

private:
    using Fetched = TicketPurchaseOnceScreenState::Fetched;

    PurchaseTicketModel BuildPurchase(Fetched const&) const;

    Ref<Services::ContentService> m_contentService;
    Ref<Services::CoinService> m_coinService;
    Ref<Services::TicketService> m_ticketService;
    int64_t m_novelId;
    TicketProductType m_productType;
};

}
