/*
 * Loads ticket histories page by page through a DataPager and turns each change of the pager into
 * a state for the view. The filter goes out inside the page source and comes back stamped on each
 * page, so the state takes it from what was loaded and not from what was last asked for.
 */
#include "screens/browse/library/TicketHistoryViewPresenter.h"

namespace Plumvine::Screens
{

TicketHistoryViewPresenter::TicketHistoryViewPresenter(Ref<Services::TicketHistoryService> ticketHistoryService)
    : m_ticketHistoryService(std::move(ticketHistoryService))
    , m_pager(Make<DataPager<Page>>(this, SourceFor(false)))
{
    m_pager->Changed.Connect(this,
        [this](auto const& paged)
        {
            m_state.Set({.IsLoading = paged.IsLoading,
                .UsableTicketOnly = m_pager->LastPage().UsableTicketOnly,
                .TicketHistories = paged.IsInitialized ? std::optional(paged.Items) : std::nullopt});
        });
}

Task<bool> TicketHistoryViewPresenter::Fetch(bool usableTicketOnly)
{
    // A changed filter needs a new source, whereas Reload keeps the source that the pager already
    // has.
    return m_pager->RestartAsync(SourceFor(usableTicketOnly));
}

Task<> TicketHistoryViewPresenter::Reload()
{
    co_await m_pager->FetchAsync();
}

DataPager<TicketHistoryViewPresenter::Page>::Source TicketHistoryViewPresenter::SourceFor(bool usableTicketOnly)
{
    // Captured by value, the filter stays the same for all pages of one source.
    return [this, usableTicketOnly](int64_t index) { return FetchPageAsync(usableTicketOnly, static_cast<int>(index)); };
}

Task<Result<TicketHistoryViewPresenter::Page>> TicketHistoryViewPresenter::FetchPageAsync(bool usableTicketOnly, int pageIndex)
{
    auto const histories = co_await m_ticketHistoryService->GetTicketHistories(usableTicketOnly, pageIndex);
    if (!histories.IsOk())
        co_return Error();
    co_return Ok(Page{histories.Value(), usableTicketOnly});
}

}
