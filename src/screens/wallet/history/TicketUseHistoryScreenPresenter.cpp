#include "screens/wallet/history/TicketUseHistoryScreenPresenter.h"

#include "app/services/TicketUseHistoryService.h"

namespace Plumvine::Screens
{

TicketUseHistoryScreenPresenter::TicketUseHistoryScreenPresenter(Ref<Services::TicketUseHistoryService> service)
    : m_pager(Make<DataPager<TicketUseHistoriesModel>>(
          this, [service](int64_t index) { return service->GetTicketHistories(static_cast<int>(index)); }, AfterFailedPage::Stop))
{
    m_pager->Changed.Connect(this, [this](auto const& paged) { m_state.Set({paged.IsInitialized, paged.Items}); });
}

Task<bool> TicketUseHistoryScreenPresenter::Fetch()
{
    if (m_pager->State().IsLoading)
        co_return true;
    co_await m_pager->FetchAsync();
    m_token.ThrowIfCancelled();
    co_return m_state->IsFetched;
}

}
