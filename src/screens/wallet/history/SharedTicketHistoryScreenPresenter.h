#pragma once

#include "models/wallet/TicketHistories.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class SharedTicketHistoryService;
}

namespace Plumvine::Screens
{

struct SharedTicketHistoryScreenState
{
    Plumvine::TicketCategory TicketCategory = TicketCategory::None; // None stands for all.
    List<Shared<SharedTicketHistoryModel>> TicketHistories;
    bool IsFetching = true; // The first page, or the list again, is awaited.
};

class SharedTicketHistoryScreenPresenter final : public Presenter<SharedTicketHistoryScreenState>
{
public:
    explicit SharedTicketHistoryScreenPresenter(Ref<Services::SharedTicketHistoryService>);

    // The server's cursor counts from the newest entry, so newer entries can't be put in front: the list is read again as far as it was.
    void Fetch() { Run(m_pager->FetchAsync()); }
    void FetchMore(Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }
    void ChangeCategory(TicketCategory);

private:
    Task<Result<SharedTicketHistoriesModel>> FetchPageAsync(int64_t cursor);

    Ref<Services::SharedTicketHistoryService> m_sharedTicketHistoryService;
    Owned<DataPager<SharedTicketHistoriesModel>> m_pager;
};

}
