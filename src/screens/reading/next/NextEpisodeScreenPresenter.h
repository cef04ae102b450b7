#pragma once

#include "screens/reading/flow/ContentNovelScreenSideEffectChannel.h"
#include "ui/kit/Loadable.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

struct NextEpisodeScreenState
{
    struct Fetched
    {
        NovelSelection Selection;
        Shared<ContentEpisodeModel> Episode;
        Shared<ContentEpisodeModel> NextEpisode; // None after the newest one.
    };

    Loadable<Fetched> Content;
    bool IsRating = false;
    bool IsUsingLicense = false;

    bool IsLoading() const { return IsRating || IsUsingLicense; } // A command is under way, which excludes others.
};

class NextEpisodeScreenPresenter final : public Presenter<NextEpisodeScreenState>
{
public:
    NextEpisodeScreenPresenter(ReadingServices, int64_t novelId, int64_t episodeId);

    // False after a failure.
    Task<bool> Fetch();

    void ReadNextEpisode();
    void ReadCurrentEpisode();
    void ReturnToNovel();
    void WriteComment();
    // The first asks the reader, and hands the answer to the second.
    Task<> Rate();
    Task<> Rate(int rating);

private:
    using Fetched = NextEpisodeScreenState::Fetched;

    bool AcceptsCommands() const { return m_state->Content && !m_state->IsLoading(); }
    Task<> FetchContent();
    Task<Result<std::optional<int>>> GetPreviousRating();

    ReadingServices m_services;
    int64_t m_novelId;
    int64_t m_episodeId;
    Owned<ContentNovelScreenSideEffectChannel> m_sideEffectChannel;
};

}
