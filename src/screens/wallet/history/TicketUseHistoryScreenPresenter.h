#pragma once

#include "models/wallet/TicketHistories.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class TicketUseHistoryService;
}

namespace Plumvine::Screens
{

struct TicketUseHistoryState
{
    bool IsFetched = false;
    List<Shared<TicketUseHistoryModel>> TicketUseHistories;
};

class TicketUseHistoryScreenPresenter final : public Presenter<TicketUseHistoryState>
{
public:
    explicit TicketUseHistoryScreenPresenter(Ref<Services::TicketUseHistoryService>);

    // The rows as far as they were read. False when there are still none to show.
    Task<bool> Fetch();
    void FetchMore(Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }

private:
    Owned<DataPager<TicketUseHistoriesModel>> m_pager;
};

}
