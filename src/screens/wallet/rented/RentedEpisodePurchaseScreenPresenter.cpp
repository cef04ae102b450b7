#include "screens/wallet/rented/RentedEpisodePurchaseScreenPresenter.h"

#include "api/WebServiceHelper.h"
#include "app/services/RentedEpisodesPurchaseService.h"
#include "app/services/TicketService.h"
#include "engine/tasks/Combinators.h"

#include <algorithm>

namespace Plumvine::Screens
{

namespace
{

bool Lists(List<Shared<RentedEpisodeModel>> const& episodes, int64_t episodeId)
{
    return std::ranges::any_of(episodes, [&](auto const& episode) { return episode->Id == episodeId; });
}

}

RentedEpisodePurchaseScreenPresenter::RentedEpisodePurchaseScreenPresenter(
    Ref<Services::TicketService> ticketService, Ref<Services::RentedEpisodesPurchaseService> rentedEpisodesService, int64_t novelId)
    : m_ticketService(std::move(ticketService))
    , m_rentedEpisodesService(std::move(rentedEpisodesService))
    , m_novelId(novelId)
    , m_pager(Make<DataPager<RentedEpisodesModel>>(this, [this](int64_t index)
          { return m_rentedEpisodesService->GetRentedEpisodes(m_novelId, m_state->SortingOrder, static_cast<int>(index)); }))
{
    m_pager->Changed.Connect(this, [this](auto const& paged) { OnPagerChanged(paged); });
}

Task<bool> RentedEpisodePurchaseScreenPresenter::Fetch()
{
    if (m_state->IsLoading())
        co_return true;
    auto const fetching = m_state.Hold(&RentedEpisodePurchaseScreenState::Content);
    co_return co_await Refetch();
}

Task<bool> RentedEpisodePurchaseScreenPresenter::Refetch()
{
    auto const [rentedCount, tickets]
        = co_await WhenAll(m_rentedEpisodesService->GetRentedEpisodeCount(m_novelId), m_ticketService->GetOwnTickets(m_novelId));
    m_token.ThrowIfCancelled();
    if (!rentedCount.IsOk() || !tickets.IsOk())
        co_return false;
    auto const showCounts = [&]
    { m_state.Update([&](auto& next) { next.Content = Initialized{rentedCount.Value(), tickets.Value().PaidPossessionTicketCount}; }); };
    // A purchase may change them while the rows are read.
    if (m_state->Content)
        showCounts();
    auto const hasRows = co_await m_pager->FetchAsync();
    m_token.ThrowIfCancelled();
    if (hasRows && !m_state->Content)
        showCounts();
    co_return hasRows;
}

// The former rows come back when the others can't be had.
Task<> RentedEpisodePurchaseScreenPresenter::FetchRentedEpisodes(EpisodeSortingOrder sortingOrder)
{
    auto former = m_pager->State();
    if (!former.IsInitialized)
        co_return; // Another order is on its way.
    former.IsLoading = former.IsFetchingMore = false; // The restart drops what is under way.
    auto const formerOrder = m_state->SortingOrder;
    m_state.Update([&](auto& next) { next.SortingOrder = sortingOrder; });
    m_pager->Update([](auto& paged) { paged = {}; });
    co_await m_pager->RestartAsync();
    m_token.ThrowIfCancelled();
    if (!m_pager->State().HasError)
        co_return;
    m_state.Update([&](auto& next) { next.SortingOrder = formerOrder; });
    m_pager->Update([&](auto& paged) { paged = former; });
}

void RentedEpisodePurchaseScreenPresenter::OnPagerChanged(PagedState<Shared<RentedEpisodeModel>> const& paged)
{
    m_state.Update(
        [&](auto& next)
        {
            next.IsFetchingEpisodes = paged.IsLoading;
            next.RentedEpisodes = paged.Items;
            std::erase_if(next.SelectedEpisodeIds, [&](int64_t id) { return !Lists(paged.Items, id); });
        });
}

void RentedEpisodePurchaseScreenPresenter::ToggleEpisode(int64_t episodeId)
{
    if (m_state->IsPurchasing || !Lists(m_state->RentedEpisodes, episodeId))
        return;
    m_state.Update(
        [&](auto& next)
        {
            if (next.SelectedEpisodeIds.erase(episodeId) == 0)
                next.SelectedEpisodeIds.insert(episodeId);
        });
}

void RentedEpisodePurchaseScreenPresenter::ToggleAllEpisodes()
{
    if (m_state->IsPurchasing)
        return;
    std::set<int64_t> selection;
    if (!m_state->IsAllEpisodesSelected())
    {
        for (auto const& episode : m_state->RentedEpisodes)
            selection.insert(episode->Id);
    }
    m_state.Update([&](auto& next) { next.SelectedEpisodeIds = selection; });
}

Task<bool> RentedEpisodePurchaseScreenPresenter::LacksTickets()
{
    auto const tickets = co_await m_ticketService->GetOwnTickets(m_novelId);
    m_token.ThrowIfCancelled();
    if (!tickets.IsOk())
        co_return false;
    m_state.Update([&](auto& next) { next.Content->OwnPossessionTicketCount = tickets.Value().PaidPossessionTicketCount; });
    co_return !m_state->HasEnoughPossessionTicketsForPurchase();
}

Task<> RentedEpisodePurchaseScreenPresenter::Purchase()
{
    if (m_state->IsPurchasing || !m_state->HasSelectedEpisodes() || !m_state->HasEnoughPossessionTicketsForPurchase())
        co_return;
    auto const purchasing = m_state.Hold(&RentedEpisodePurchaseScreenState::IsPurchasing);
    auto const episodeIds = m_state->SelectedEpisodeIds;
    auto const result = co_await m_ticketService->Use(TicketCategory::Possession, ToList(episodeIds));
    m_token.ThrowIfCancelled();
    if (!result.IsOk())
    {
        // It may be that only the answer was lost.
        co_await Refetch();
        co_return;
    }
    Book(episodeIds);
    if (m_state->Content->HasRentedEpisodes())
        co_await Network::WebServiceHelper::Quietly([this] { return m_pager->RestartAsync(); });
}

// The server's pages have moved, so none is added to the rows that are left until they have been read again.
void RentedEpisodePurchaseScreenPresenter::Book(std::set<int64_t> const& episodeIds)
{
    m_state.Update(
        [&](auto& next)
        {
            next.Content->RentedEpisodeCount -= static_cast<int>(episodeIds.size());
            next.Content->OwnPossessionTicketCount -= static_cast<int>(episodeIds.size());
        });
    m_pager->Update(
        [&](auto& paged)
        {
            paged.Items
                = paged.Items.With([&](auto& rows) { std::erase_if(rows, [&](auto const& row) { return episodeIds.contains(row->Id); }); });
            paged.HasNext = false;
        });
}

}
