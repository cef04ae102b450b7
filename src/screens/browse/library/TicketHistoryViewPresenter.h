#pragma once

#include "app/services/TicketHistoryService.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

struct TicketHistoryState
{
    bool IsLoading = false;
    bool UsableTicketOnly = false; // The filter of the rows that are loaded.
    std::optional<List<Shared<TicketHistoryModel>>> TicketHistories; // Empty before the first answer.
};

class TicketHistoryViewPresenter final : public Presenter<TicketHistoryState>
{
public:
    explicit TicketHistoryViewPresenter(Ref<Services::TicketHistoryService>);

    // The first page of a filter, in place of whatever is under way. False when it failed or a later one took its place.
    Task<bool> Fetch(bool usableTicketOnly);
    // The first page, or else all that were read once more.
    Task<> Reload();
    void FetchMore(Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }

private:
    struct Page : TicketHistoriesModel
    {
        bool UsableTicketOnly = false;
    };

    DataPager<Page>::Source SourceFor(bool usableTicketOnly);
    Task<Result<Page>> FetchPageAsync(bool usableTicketOnly, int pageIndex);

    Ref<Services::TicketHistoryService> m_ticketHistoryService;
    Owned<DataPager<Page>> m_pager;
};

}
