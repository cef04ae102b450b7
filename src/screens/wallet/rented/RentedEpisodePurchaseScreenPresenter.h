#pragma once

#include "models/episodes/EpisodeModel.h"
#include "models/episodes/RentedEpisodeModel.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Loadable.h"
#include "ui/kit/Presenter.h"

#include <set>

namespace Plumvine::Services
{
class RentedEpisodesPurchaseService;
class TicketService;
}

namespace Plumvine::Screens
{

struct RentedEpisodePurchaseScreenState
{
    struct Initialized
    {
        int RentedEpisodeCount = 0; // Of all pages.
        int OwnPossessionTicketCount = 0; // Only paid tickets count here.

        bool HasRentedEpisodes() const { return RentedEpisodeCount > 0; }
    };

    Loadable<Initialized> Content;
    bool IsPurchasing = false;
    bool IsFetchingEpisodes = false; // The rows are being read, perhaps in another order.
    EpisodeSortingOrder SortingOrder = EpisodeSortingOrder::ByOldestEpisodeNumber;
    List<Shared<RentedEpisodeModel>> RentedEpisodes;
    std::set<int64_t> SelectedEpisodeIds; // Always among the rows.

    bool IsLoading() const { return Content.IsLoading() || IsPurchasing; }
    int RequiredPossessionTicketCount() const { return static_cast<int>(SelectedEpisodeIds.size()); }
    bool HasSelectedEpisodes() const { return !SelectedEpisodeIds.empty(); }
    bool IsAllEpisodesSelected() const { return HasSelectedEpisodes() && SelectedEpisodeIds.size() == RentedEpisodes.size(); }

    bool HasEnoughPossessionTicketsForPurchase() const
    {
        return Content && Content->OwnPossessionTicketCount >= RequiredPossessionTicketCount();
    }
};

class RentedEpisodePurchaseScreenPresenter final : public Presenter<RentedEpisodePurchaseScreenState>
{
public:
    RentedEpisodePurchaseScreenPresenter(Ref<Services::TicketService>, Ref<Services::RentedEpisodesPurchaseService>, int64_t novelId);

    // The counts, and the rows as far as they were read. False when that failed; one that comes while something is under way is dropped.
    Task<bool> Fetch();
    Task<> FetchRentedEpisodes(EpisodeSortingOrder);
    void FetchMoreRentedEpisodes(Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }

    void ToggleEpisode(int64_t episodeId);
    void ToggleAllEpisodes();

    // Asks the server, since tickets may have come from elsewhere. False when it can't tell.
    Task<bool> LacksTickets();

    // Spends a possession ticket on each selected episode. It does nothing unless there are enough.
    Task<> Purchase();

private:
    using Initialized = RentedEpisodePurchaseScreenState::Initialized;

    Task<bool> Refetch();
    void Book(std::set<int64_t> const& episodeIds);
    void OnPagerChanged(PagedState<Shared<RentedEpisodeModel>> const&);

    Ref<Services::TicketService> m_ticketService;
    Ref<Services::RentedEpisodesPurchaseService> m_rentedEpisodesService;
    int64_t m_novelId;
    Owned<DataPager<RentedEpisodesModel>> m_pager;
};

}
