#include "screens/wallet/history/SharedTicketHistoryScreenPresenter.h"

#include "app/services/SharedTicketHistoryService.h"
#include "app/services/SharedTicketService.h"

namespace Plumvine::Screens
{

SharedTicketHistoryScreenPresenter::SharedTicketHistoryScreenPresenter(
    Ref<Services::SharedTicketService> ticketService, Ref<Services::SharedTicketHistoryService> historyService)
    : m_sharedTicketService(std::move(ticketService))
    , m_sharedTicketHistoryService(std::move(historyService))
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
                    next.HasFailed = paged.HasError && !paged.IsInitialized;
                });
        });
}

Task<bool> SharedTicketHistoryScreenPresenter::Fetch()
{
    if (m_state->Content.IsLoading())
        co_return true;
    if (co_await FetchOwnSharedTicketsAsync())
        co_await m_pager->FetchAsync();
    m_token.ThrowIfCancelled();
    co_return m_pager->State().IsInitialized || m_pager->State().IsLoading;
}

Task<bool> SharedTicketHistoryScreenPresenter::FetchOwnSharedTicketsAsync()
{
    auto const fetching = m_state.Hold(&SharedTicketHistoryScreenState::Content);
    auto const tickets = co_await m_sharedTicketService->GetOwnSharedTickets();
    m_token.ThrowIfCancelled();
    if (tickets.IsOk())
        m_state.Update([&](auto& next) { next.Content = SharedTicketHistoryScreenState::Fetched{tickets.Value()}; });
    else
        m_state.Update([](auto& next) { next.Content.Fail(); });
    co_return tickets.IsOk();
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
