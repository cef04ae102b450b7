#pragma once

#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/TicketHistories.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Loadable.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class SharedTicketHistoryService;
class SharedTicketService;
}

namespace Plumvine::Screens
{

struct SharedTicketHistoryScreenState
{
    struct Fetched
    {
        OwnSharedTicketsModel OwnSharedTickets;
    };

    Loadable<Fetched> Content;
    Plumvine::TicketCategory TicketCategory = TicketCategory::None; // None stands for all.
    List<Shared<SharedTicketHistoryModel>> TicketHistories;
    bool IsFetching = true; // The first page, or the list again, is awaited.
    bool HasFailed = false; // The list could not be had.
};

class SharedTicketHistoryScreenPresenter final : public Presenter<SharedTicketHistoryScreenState>
{
public:
    SharedTicketHistoryScreenPresenter(Ref<Services::SharedTicketService>, Ref<Services::SharedTicketHistoryService>);

    // The owned tickets, then the list. The server's cursor counts from the newest entry, so newer entries can't be put in front: the list
    // is read again as far as it was. False when there is no list to show.
    Task<bool> Fetch();
    void FetchMore(Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }
    void ChangeCategory(TicketCategory);

private:
    Task<bool> FetchOwnSharedTicketsAsync();
    Task<Result<SharedTicketHistoriesModel>> FetchPageAsync(int64_t cursor);

    Ref<Services::SharedTicketService> m_sharedTicketService;
    Ref<Services::SharedTicketHistoryService> m_sharedTicketHistoryService;
    Owned<DataPager<SharedTicketHistoriesModel>> m_pager;
};

}
