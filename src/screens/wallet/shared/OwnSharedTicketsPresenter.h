#pragma once

#include "engine/tasks/Task.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class SharedTicketService;
}

namespace Plumvine::Screens
{

struct OwnSharedTicketsState
{
    bool IsFetching = false;
    bool HasError = false; // The last fetch failed.
    std::optional<OwnSharedTicketsModel> OwnSharedTickets; // As they were fetched last.

    bool IsFetched() const { return OwnSharedTickets && !IsFetching && !HasError; }
};

// Fetches the reader's shared tickets for the views that count down to the next free one.
class OwnSharedTicketsPresenter final : public Presenter<OwnSharedTicketsState>
{
public:
    explicit OwnSharedTicketsPresenter(Ref<Services::SharedTicketService> sharedTicketService)
        : m_sharedTicketService(std::move(sharedTicketService))
    {
    }

    // False when it failed, or when another fetch is under way.
    Task<bool> FetchAsync();

private:
    Ref<Services::SharedTicketService> m_sharedTicketService;
};

using OwnSharedTicketScreenPresenter = OwnSharedTicketsPresenter;
using OwnSharedTicketsFloatingButtonPopupPresenter = OwnSharedTicketsPresenter;

}
