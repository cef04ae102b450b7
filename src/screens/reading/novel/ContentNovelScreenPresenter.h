#pragma once

#include "models/Pages.h"
#include "screens/reading/favorite/FavoriteState.h"
#include "screens/reading/flow/ContentNovelScreenSideEffectChannel.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Loadable.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

struct ContentNovelScreenState
{
    struct Initialized
    {
        std::string UserId;
        NovelSelection Selection;
        int PaidEpisodeCount = 0;
        FavoriteState Favorite = FavoriteState::None;
    };

    Loadable<Initialized> Content; // Also loading while the list is read in another order.
    List<Shared<ContentEpisodeModel>> Episodes;
    EpisodeSortingOrder SortingOrder = EpisodeSortingOrder::ByOldestEpisodeNumber;
    bool IsUsingLicense = false;

    bool IsLoading() const { return Content.IsLoading() || IsUsingLicense; }
};

// A load that fails leaves what was shown as it was.
class ContentNovelScreenPresenter final : public Presenter<ContentNovelScreenState>
{
public:
    ContentNovelScreenPresenter(ReadingServices, Ref<Services::FavoriteNovelService>, int64_t novelId);

    // Loads the page, or loads it again. False when there is still nothing to show.
    Task<bool> Fetch();
    // With as many episodes as the page had.
    Task<> Refetch();
    // True when the list has begun anew in that order.
    Task<bool> FetchEpisodes(EpisodeSortingOrder);
    void FetchMoreEpisodes(Callback<> onCompleted);

    void ToggleFavorite() { Run(ChangeFavoriteAsync(AfterFavoriteTap)); }
    void ToggleNotification() { Run(ChangeFavoriteAsync(AfterNotificationTap)); }

    void Read(ContentEpisodeModel const& episode) { Read(episode.Id, ReadMode::Open); }
    void ContinueLastReadEpisode() { Read(ContentNovelScreenSideEffectChannel::lastReadEpisode, ReadMode::Continue); }

private:
    using EpisodePage = CursorPage<Shared<ContentEpisodeModel>>;
    using Initialized = ContentNovelScreenState::Initialized;

    bool AcceptsCommands() const { return m_state->Content && !m_state->IsLoading(); }
    DataPager<EpisodePage>::Source EpisodesIn(EpisodeSortingOrder);
    Task<Result<EpisodePage>> GetEpisodes(EpisodeSortingOrder, int64_t cursor);
    Task<> LoadAsync();
    Task<> ChangeFavoriteAsync(FavoriteState (*afterTap)(FavoriteState));
    void ShowFavorite(FavoriteState);
    void Read(int64_t episodeId, ReadMode);
    Task<std::optional<NovelSelection>> SelectAsync();
    Task<> UntilLoadedAsync();

    ReadingServices m_services;
    Ref<Services::FavoriteNovelService> m_favoriteNovelService;
    int64_t m_novelId;
    Owned<DataPager<EpisodePage>> m_episodes;
    Owned<ContentNovelScreenSideEffectChannel> m_sideEffectChannel;
    FavoriteState m_storedFavorite = FavoriteState::None; // What the server is known to hold.
    int m_togglesUnderWay = 0;
};

}
