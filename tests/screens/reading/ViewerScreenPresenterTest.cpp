/*
 * Checks where a presenter starts an episode, how it fails, and when it records a reading
 * position. Positions come from a fetched script, and the server's request log shows what was
 * sent.
 */
#include "tests/screens/reading/PlayerFixture.h"

namespace Plumvine::Screens
{

namespace
{

using ViewerPresenter = PlayerFixture;

constexpr auto episodeId = Sample::Episode(Sample::roofNovel, 1);

TEST_F(ViewerPresenter, ResumesAtTheLineThatHasBothIds)
{
    // Copied, because the presenter that owns the script is gone at the end of this statement.
    auto const line = Fetch(episodeId)->EpisodeScriptProvider().Get(5);
    auto const scriptId = ScriptIdOf(line);
    auto const orderId = OrderIdOf(line);
    // Position 5 needs both ids to match and the leading flag to be false. One id off by 1 already
    // leads back to 0.
    std::pair<ViewerScreenPresenter::Start, int> const cases[] = {
        {{false, scriptId, orderId}, 5},
        {{true, scriptId, orderId}, 0},
        {{false, scriptId + 1, orderId}, 0},
        {{false, 0, 0}, 0},
    };
    for (auto const& [start, position] : cases)
    {
        auto const presenter = PresenterOf(episodeId, start);
        ASSERT_TRUE(Await(presenter->FetchEpisodeScripts({})));
        EXPECT_EQ(presenter->EpisodeStartPosition(), position);
    }
}

TEST_F(ViewerPresenter, FailsWithEitherOfItsRequests)
{
    for (auto const* const request : {"GET /content/novel/episode/scripts", "GET /workshop/novel/characters"})
    {
        auto const presenter = PresenterOf(episodeId);
        m_server.FailNext(request);
        EXPECT_FALSE(Await(presenter->FetchEpisodeScripts({}))) << request;
    }
}

TEST_F(ViewerPresenter, RecordsNoPositionBeforeTheFirstLine)
{
    auto const presenter = Fetch(episodeId);
    // Drops the requests of the fetch, so that the log holds only those for the record.
    m_server.TakeRequests();
    // Nothing has been played, so the view's ids stand for no line.
    Await(presenter->CreateEpisodeRecord(m_view->CurrentScriptID(), m_view->CurrentOrderID()));
    EXPECT_THAT(m_server.TakeRequests(), IsEmpty());

    auto const& line = presenter->EpisodeScriptProvider().Get(5);
    Await(presenter->CreateEpisodeRecord(ScriptIdOf(line), OrderIdOf(line)));
    EXPECT_THAT(m_server.TakeRequests(), Contains("POST /content/novel/episode/record"));
}

}

}
