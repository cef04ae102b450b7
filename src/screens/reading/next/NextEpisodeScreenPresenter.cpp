/*
 * Loads what the page after an episode shows and carries out its commands. Reads and other steps
 * that leave the page go through the side effect channel, which reports back when a licence is in
 * use; ratings are sent from here. That report and a running rating both make AcceptsCommands
 * refuse further commands. Each service answer is followed by a test of the token before the state
 * is changed, as the presenter may have ended during the wait.
 */
#include "screens/reading/next/NextEpisodeScreenPresenter.h"

#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "engine/tasks/Combinators.h"

namespace Plumvine::Screens
{

// The channel is built from m_services, which must therefore stay declared before it. The last
// argument turns on its interstitial advertisement.
NextEpisodeScreenPresenter::NextEpisodeScreenPresenter(ReadingServices services, int64_t novelId, int64_t episodeId)
    : m_services(std::move(services))
    , m_novelId(novelId)
    , m_episodeId(episodeId)
    , m_sideEffectChannel(Make<ContentNovelScreenSideEffectChannel>(
          this, m_services, [this](bool isLoading) { m_state.Update([&](auto& next) { next.IsUsingLicense = isLoading; }); }, true))
{
}

Task<bool> NextEpisodeScreenPresenter::Fetch()
{
    // A fetch is already running. True keeps the second caller from leaving the screen on its
    // account.
    if (m_state->Content.IsLoading())
        co_return true;
    co_await FetchContent();
    // Tells whether there is content now, not whether this fetch succeeded.
    co_return !!m_state->Content;
}

Task<> NextEpisodeScreenPresenter::FetchContent()
{
    auto const fetching = m_state.Hold(&NextEpisodeScreenState::Content);
    auto& content = *m_services.Content;
    auto const [episode, following]
        = co_await WhenAll(content.GetContentEpisode(m_novelId, m_episodeId), content.GetNextContentEpisode(m_novelId, m_episodeId));
    m_token.ThrowIfCancelled();
    // A missing next episode is no failure: the request succeeds with an empty value.
    if (!episode.IsOk() || !following.IsOk())
        co_return;
    auto const selection = co_await NovelSelection::FetchAsync(m_services, m_novelId);
    m_token.ThrowIfCancelled();
    // Novel, episode and next episode are set in one update, so the page never mixes old and new
    // ones.
    if (selection)
        m_state.Update([&](auto& next) { next.Content = Fetched{*selection, episode.Value(), following.Value()}; });
}

void NextEpisodeScreenPresenter::ReadNextEpisode()
{
    if (AcceptsCommands() && m_state->Content->NextEpisode)
        m_sideEffectChannel->Read(m_state->Content->Selection, m_state->Content->NextEpisode->Id, ReadMode::Next);
}

void NextEpisodeScreenPresenter::ReadCurrentEpisode()
{
    // Next, though the episode is the current one: a replay starts at the first line and not where
    // the reader stopped.
    if (AcceptsCommands())
        m_sideEffectChannel->Read(m_state->Content->Selection, m_episodeId, ReadMode::Next);
}

void NextEpisodeScreenPresenter::ReturnToNovel()
{
    // Needs content alone, so the way back stays open while a rating or a licence is under way.
    if (m_state->Content)
        m_sideEffectChannel->Publish(SideEffect::ReturnToNovel{m_state->Content->Selection.Novel});
}

void NextEpisodeScreenPresenter::WriteComment()
{
    if (AcceptsCommands())
        m_sideEffectChannel->Publish(SideEffect::WriteComment{m_state->Content->Episode});
}

Task<> NextEpisodeScreenPresenter::Rate()
{
    if (!AcceptsCommands())
        co_return;
    // An author does not rate a novel of their own; the refusal is published before anything is
    // requested.
    if (m_services.Account->IsEquals(m_state->Content->Selection.Novel->Author.Id))
        co_return m_sideEffectChannel->Publish(SideEffect::RateDenied());
    if (auto const previous = co_await GetPreviousRating(); previous.IsOk())
        m_sideEffectChannel->Publish(SideEffect::RateRequested{previous.Value(), {this, [this](int rating) { Run(Rate(rating)); }}});
}

// A function of its own so that the busy mark ends with it. If the mark lasted until the popup's
// answer, the second Rate would find commands refused and drop the rating.
Task<Result<std::optional<int>>> NextEpisodeScreenPresenter::GetPreviousRating()
{
    auto const busy = m_state.Hold(&NextEpisodeScreenState::IsRating);
    auto const rating = co_await m_services.Content->GetEpisodeRatingByUser(m_episodeId);
    m_token.ThrowIfCancelled();
    co_return rating;
}

Task<> NextEpisodeScreenPresenter::Rate(int rating)
{
    // Tested again, since time has passed between the question and the answer.
    if (!AcceptsCommands())
        co_return;
    auto const busy = m_state.Hold(&NextEpisodeScreenState::IsRating);
    auto const average = co_await m_services.Content->RateEpisode(m_novelId, m_episodeId, rating);
    m_token.ThrowIfCancelled();
    if (!average.IsOk() || !m_state->Content)
        co_return;
    // The page takes the average from the service and not the reader's own number: a rating of 5
    // may bring 4.3.
    auto const rated = m_state->Content->Episode.With([&](auto& episode) { episode.Statistic.Rating = average.Value(); });
    m_state.Update([&](auto& next) { next.Content->Episode = rated; });
}

}
