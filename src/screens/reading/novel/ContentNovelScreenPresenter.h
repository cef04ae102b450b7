#pragma once

#include "models/Pages.h"
#include "screens/reading/favorite/FavoriteState.h"
#include "screens/reading/flow/ContentNovelScreenSideEffectChannel.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

struct ContentNovelScreenState
{
    bool IsInitialized = false; // Nothing below the flags counts before.
    bool IsFetching = false; // The page is being loaded, or the list in another order.
    bool IsUsingLicense = false;

    NovelSelection Selection;
    bool IsAuthor = false;
    int PaidEpisodeCount = 0;
    FavoriteState Favorite = FavoriteState::None;
    List<Shared<ContentEpisodeModel>> Episodes;
    EpisodeSortingOrder SortingOrder = EpisodeSortingOrder::ByOldestEpisodeNumber;

    bool IsLoading() const { return IsFetching || IsUsingLicense; }
};

// A load that fails leaves what was shown as it was.
class ContentNovelScreenPresenter final : public Presenter<ContentNovelScreenState>
{
public:
    ContentNovelScreenPresenter(ReadingServices, Ref<Services::FavoriteNovelService>, int64_t novelId);

    // Loads the page, or loads it again with as many episodes as it had. False when there is still nothing to show.
    Task<bool> Fetch();
    // True when the list has begun anew in that order.
    Task<bool> FetchEpisodes(EpisodeSortingOrder);
    void FetchMoreEpisodes(Callback<> onCompleted);

    void ToggleFavorite() { Run(ChangeFavoriteAsync(AfterFavoriteTap(m_state->Favorite))); }
    void ToggleNotification() { Run(ChangeFavoriteAsync(AfterNotificationTap(m_state->Favorite))); }

    void Read(ContentEpisodeModel const& episode) { Read(episode.Id, ReadMode::Open); }
    void ContinueLastReadEpisode();

private:
    using EpisodePage = CursorPage<Shared<ContentEpisodeModel>>;

    bool AcceptsCommands() const { return m_state->IsInitialized && !m_state->IsLoading(); }
    DataPager<EpisodePage>::Source EpisodesIn(EpisodeSortingOrder);
    Task<Result<EpisodePage>> GetEpisodes(EpisodeSortingOrder, int64_t cursor);
    Task<> LoadAsync();
    Task<> ChangeFavoriteAsync(FavoriteState wanted);
    void Read(int64_t episodeId, ReadMode);

    ReadingServices m_services;
    Ref<Services::FavoriteNovelService> m_favoriteNovelService;
    int64_t m_novelId;
    Owned<DataPager<EpisodePage>> m_episodes;
    Owned<ContentNovelScreenSideEffectChannel> m_sideEffectChannel;
    FavoriteState m_storedFavorite = FavoriteState::None; // What the server is known to hold.
    int m_togglesUnderWay = 0;
};

}
