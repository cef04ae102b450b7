/*
 * Holds the state of a novel's page and turns commands into requests. The pager reads the
 * episodes, and its changes are copied into the state. The novel, the paid episode count and the
 * favourite are stored together as Content, once all of them have come. Loading and sorting mark
 * Content as loading, and both refetching and sorting are refused while something else is going
 * on. Favourite changes do not wait for a load: they are shown first, counted while under way and
 * settled when the last one ends.
 */
#include "screens/reading/novel/ContentNovelScreenPresenter.h"

#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"

namespace Plumvine::Screens
{

namespace
{
constexpr int episodesPerPage = 20;
}

// Members are built in the order of their declaration, not of this list. The services and the
// novel id come before the pager, whose source reads them through this.
ContentNovelScreenPresenter::ContentNovelScreenPresenter(
    ReadingServices services, Ref<Services::FavoriteNovelService> favoriteNovelService, int64_t novelId)
    : m_services(std::move(services))
    , m_favoriteNovelService(std::move(favoriteNovelService))
    , m_novelId(novelId)
    , m_episodes(Make<DataPager<EpisodePage>>(this, EpisodesIn(m_state->SortingOrder)))
    , m_sideEffectChannel(Make<ContentNovelScreenSideEffectChannel>(
          this, m_services, [this](bool isLoading) { m_state.Update([&](auto& next) { next.IsUsingLicense = isLoading; }); }))
{
    m_episodes->Changed.Connect(this,
        [this](auto const& paged)
        {
            // An unchanged list is not written, which spares the subscribers an update.
            if (paged.Items != m_state->Episodes)
                m_state.Update([&](auto& next) { next.Episodes = paged.Items; });
        });
}

Task<bool> ContentNovelScreenPresenter::Fetch()
{
    // Something is already under way, so no second load starts. True keeps the page from taking
    // this for a failure and leaving.
    if (m_state->IsLoading())
        co_return true;
    co_await LoadAsync();
    co_return !!m_state->Content;
}

Task<> ContentNovelScreenPresenter::Refetch()
{
    if (AcceptsCommands())
        co_await LoadAsync();
}

// The episodes come first: their first page also renews the cached novel, which a read or a purchase has left behind.
Task<> ContentNovelScreenPresenter::LoadAsync()
{
    // Keeps Content marked as loading for as long as this variable lives, so an early return ends
    // the mark as well.
    auto const fetching = m_state.Hold(&ContentNovelScreenState::Content);
    auto const hasEpisodes = co_await m_episodes->FetchAsync();
    m_token.ThrowIfCancelled();
    if (!hasEpisodes)
        co_return;
    auto const [selection, paidCount]
        = co_await WhenAll(NovelSelection::FetchAsync(m_services, m_novelId), m_services.Content->GetPaidEpisodeCount(m_novelId));
    // Asked last, so that a tap meanwhile either shows in the answer or is still under way.
    auto const favorite = co_await GetFavorite(m_favoriteNovelService, m_novelId);
    m_token.ThrowIfCancelled();
    // None is taken as a missing answer, not as a novel that is no favourite, so it ends the load
    // like a failed request.
    if (!selection || !paidCount.IsOk() || favorite == FavoriteState::None)
        co_return;
    // While a change is under way the answer may already be out of date, and ChangeFavoriteAsync
    // keeps the stored value up to date itself.
    if (m_togglesUnderWay == 0)
        m_storedFavorite = favorite;
    auto const account = m_services.Account->Account();
    // A change under way keeps what its tap has shown. Content can be read in that case because a
    // change starts only when there is content.
    auto const shownFavorite = m_togglesUnderWay == 0 ? favorite : m_state->Content->Favorite;
    Initialized const loaded{account ? account->UserId : "", *selection, paidCount.Value(), shownFavorite};
    m_state.Update([&](auto& next) { next.Content = loaded; });
}

Task<bool> ContentNovelScreenPresenter::FetchEpisodes(EpisodeSortingOrder order)
{
    // A sort chosen during a load is carried out after it instead of being lost. A licence may
    // have come into use meanwhile, hence the test that follows.
    co_await UntilLoadedAsync();
    if (!AcceptsCommands())
        co_return false;
    // The order in use is only read again. False tells the caller that no new list has begun.
    if (order == m_state->SortingOrder)
    {
        co_await Refetch();
        co_return false;
    }
    auto const fetching = m_state.Hold(&ContentNovelScreenState::Content);
    if (!co_await m_episodes->RestartAsync(EpisodesIn(order)))
        co_return false;
    // Stored only after the restart has succeeded, so the order always belongs to the episodes
    // held.
    m_state.Update([&](auto& next) { next.SortingOrder = order; });
    co_return true;
}

void ContentNovelScreenPresenter::FetchMoreEpisodes(Callback<> onCompleted)
{
    m_episodes->FetchMore(std::move(onCompleted));
}

auto ContentNovelScreenPresenter::EpisodesIn(EpisodeSortingOrder order) -> DataPager<EpisodePage>::Source
{
    // The order is fixed in the source, so another order needs a new source, which is what
    // RestartAsync is given.
    return [this, order](int64_t cursor) { return GetEpisodes(order, cursor); };
}

auto ContentNovelScreenPresenter::GetEpisodes(EpisodeSortingOrder order, int64_t cursor) -> Task<Result<EpisodePage>>
{
    // The last argument is true only for cursor 0, the first page, so loading further pages does
    // not ask for the renewal again.
    auto const result = co_await m_services.Content->GetContentEpisodes(m_novelId, order, cursor, episodesPerPage, cursor == 0);
    if (!result.IsOk())
        co_return Error();
    auto const& page = result.Value();
    co_return Ok(EpisodePage{page.Items, page.StartIndex, page.LastIndex, page.HasNextPage});
}

// The service takes changes one after the other. When the last has ended, the page shows what they have come to.
Task<> ContentNovelScreenPresenter::ChangeFavoriteAsync(FavoriteState (*afterTap)(FavoriteState))
{
    if (!m_state->Content || m_state->IsUsingLicense)
        co_return;
    // What is on the screen, including taps that are still under way, so a quick second tap builds
    // on the first.
    auto const shown = m_state->Content->Favorite;
    auto const wanted = afterTap(shown);
    if (wanted == shown)
        co_return;
    ShowFavorite(wanted);
    auto const underWay = Hold(m_togglesUnderWay);
    auto const changed = co_await ChangeFavorite(*m_favoriteNovelService, m_novelId, shown, wanted);
    // After a removal that was refused, there was nothing to add, and the notifications have stayed as they were.
    if (changed.IsOk() && (IsFavorite(shown) || !IsFavorite(m_storedFavorite)))
        m_storedFavorite = wanted;
    // The count still includes this change. Of two that overlap, the first to end finds 2 and
    // leaves the display alone; the second finds 1 and shows the stored value, which also takes
    // back a change that failed.
    if (m_togglesUnderWay == 1 && !IsDestroyed())
        ShowFavorite(m_storedFavorite);
}

void ContentNovelScreenPresenter::ShowFavorite(FavoriteState favorite)
{
    m_state.Update([favorite](auto& next) { next.Content->Favorite = favorite; });
}

void ContentNovelScreenPresenter::Read(int64_t episodeId, ReadMode mode)
{
    // A load under way does not stop a read, since SelectAsync waits for its end. A licence in use
    // does, and so does a true result of CheckAdultContent.
    if (m_state->Content && !m_state->IsUsingLicense && !CheckAdultContent(m_services, *m_state->Content->Selection.Novel))
        m_sideEffectChannel->Read([this] { return SelectAsync(); }, episodeId, mode);
}

// Who has just come back from an episode goes on where that was left, which the page may still have to learn.
Task<std::optional<NovelSelection>> ContentNovelScreenPresenter::SelectAsync()
{
    co_await UntilLoadedAsync();
    // Read has tested for content before handing this function over, so there is a selection to
    // return.
    co_return m_state->Content->Selection;
}

Task<> ContentNovelScreenPresenter::UntilLoadedAsync()
{
    co_await WaitWhile([this] { return m_state->Content.IsLoading(); }, m_token);
}

}
