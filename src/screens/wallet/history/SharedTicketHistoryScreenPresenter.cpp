#include "screens/wallet/history/SharedTicketHistoryScreenPresenter.h"

#include "app/services/SharedTicketHistoryService.h"

namespace Plumvine::Screens
{

SharedTicketHistoryScreenPresenter::SharedTicketHistoryScreenPresenter(Ref<Services::SharedTicketHistoryService> service)
    : m_sharedTicketHistoryService(std::move(service))
    , m_pager(Make<DataPager<SharedTicketHistoriesModel>>(
          this, [this](int64_t cursor) { return FetchPageAsync(cursor); }, AfterFailedPage::Stop))
{
    m_pager->Changed.Connect(this,
        [this](auto const& paged)
        {
            m_state.Update(
                [&](auto& next)
                {
                    next.TicketHistories = paged.Items;
                    next.IsFetching = paged.IsLoading;
                });
        });
}

void SharedTicketHistoryScreenPresenter::ChangeCategory(TicketCategory category)
{
    if (category == m_state->TicketCategory)
        return;
    m_state.Update([&](auto& next) { next.TicketCategory = category; });
    m_pager->Update([](auto& paged) { paged = {.IsLoading = true}; });
    Run(m_pager->RestartAsync());
}

Task<Result<SharedTicketHistoriesModel>> SharedTicketHistoryScreenPresenter::FetchPageAsync(int64_t cursor)
{
    return m_sharedTicketHistoryService->GetSharedTicketHistories(
        m_state->TicketCategory, cursor > 0 ? std::optional(cursor) : std::nullopt);
}

}
