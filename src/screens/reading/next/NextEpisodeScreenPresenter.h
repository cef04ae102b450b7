#pragma once

#include "screens/reading/flow/ContentNovelScreenSideEffectChannel.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

struct NextEpisodeScreenState
{
    struct None
    {
    };

    struct Fetching
    {
    };

    struct FetchingFailed
    {
    };

    struct Fetched
    {
        NovelSelection Selection;
        Shared<ContentEpisodeModel> Episode;
        Shared<ContentEpisodeModel> NextEpisode; // None after the newest one.
    };

    std::variant<None, Fetching, FetchingFailed, Fetched> Content;
    bool IsRating = false;
    bool IsUsingLicense = false;

    bool IsLoading() const { return IsRating || IsUsingLicense; }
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

    Fetched const* Content() const { return std::get_if<Fetched>(&m_state->Content); }
    bool AcceptsCommands() const { return Content() && !m_state->IsLoading(); }
    void SetContent(decltype(NextEpisodeScreenState::Content));
    Task<std::optional<Fetched>> FetchContent();
    Task<Result<std::optional<int>>> GetPreviousRating();

    ReadingServices m_services;
    int64_t m_novelId;
    int64_t m_episodeId;
    Owned<ContentNovelScreenSideEffectChannel> m_sideEffectChannel;
};

}
