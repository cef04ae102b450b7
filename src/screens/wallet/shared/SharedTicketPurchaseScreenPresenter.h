#pragma once

#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/SharedTicketProducts.h"
#include "ui/kit/Presenter.h"

#include <variant>

namespace Plumvine::Services
{
class CoinService;
class SharedTicketService;
}

namespace Plumvine::Screens
{

struct SharedTicketPurchaseScreenState
{
    struct None
    {
    };

    struct Fetched
    {
        int64_t OwnCoinCount = 0;
        OwnSharedTicketsModel OwnSharedTickets;
        SharedTicketProductCatalogModel TicketCatalog;
    };

    std::variant<None, Fetched> Content;
    bool IsLoading = false; // A fetch or a purchase is under way.
    bool IsPurchasing = false;
};

class SharedTicketPurchaseScreenPresenter final : public Presenter<SharedTicketPurchaseScreenState>
{
public:
    SharedTicketPurchaseScreenPresenter(Ref<Services::CoinService>, Ref<Services::SharedTicketService>);

    // Both are false when they failed, and end as cancelled while another call is under way.
    Task<bool> Fetch();
    // For a product of the fetched catalogue.
    Task<bool> Purchase(PurchaseSharedTicketProductModel);

private:
    using Fetched = SharedTicketPurchaseScreenState::Fetched;

    Ref<Services::CoinService> m_coinService;
    Ref<Services::SharedTicketService> m_sharedTicketService;
};

}
