#pragma once

#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "ui/kit/Presenter.h"

#include <variant>

namespace Plumvine::Services
{
class SharedTicketService;
class WalletService;
}

namespace Plumvine::Screens
{

struct OwnSharedTicketsState
{
    struct None
    {
    };

    struct Fetching
    {
    };

    struct Fetched
    {
        OwnSharedTicketsModel OwnSharedTickets;
    };

    struct FetchingFailed
    {
    };

    std::variant<None, Fetching, Fetched, FetchingFailed> Content;
};

// The reader's shared tickets, for the views that count down to the next free one.
class OwnSharedTicketsPresenter final : public Presenter<OwnSharedTicketsState>
{
public:
    OwnSharedTicketsPresenter(Ref<Services::SharedTicketService>, Ref<Services::WalletService>);

    // It does nothing while another is under way.
    Task<> Fetch();

private:
    Ref<Services::SharedTicketService> m_sharedTicketService;
};

using OwnSharedTicketScreenState = OwnSharedTicketsState;
using OwnSharedTicketScreenPresenter = OwnSharedTicketsPresenter;
using OwnSharedTicketsFloatingButtonPopupState = OwnSharedTicketsState;
using OwnSharedTicketsFloatingButtonPopupPresenter = OwnSharedTicketsPresenter;

}
