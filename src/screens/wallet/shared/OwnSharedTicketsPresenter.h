#pragma once

#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "ui/kit/Loadable.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class SharedTicketService;
class WalletService;
}

namespace Plumvine::Screens
{

struct OwnSharedTicketsState
{
    struct Fetched
    {
        OwnSharedTicketsModel OwnSharedTickets;
    };

    Loadable<Fetched> Content; // None after a failure.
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
