/*
 * Plays each episode of a sample novel on auto play and compares the order ids of the completed
 * commands with the length of the script. The test runs once per novel, opens a new view for each
 * episode, and watches the log throughout.
 */
#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/tasks/Frame.h"
#include "player/IScriptPlayer.h"
#include "tests/screens/reading/PlayerFixture.h"

#include <set>

namespace Plumvine::Screens
{

namespace
{

class SampleLibrary : public PlayerFixture, public testing::WithParamInterface<int>
{
};

// Auto play in long frames lets every command run to its own end, as no quick tapping would.
TEST_P(SampleLibrary, EveryEpisodePlaysFromItsFirstLineToItsLastWithoutAWarning)
{
    LogCapture const log;
    m_server->Set(fmt::format("/novels/{}/paymentMethod", GetParam()), "Free");
    auto const episodes = Await(
        App::Get<Services::ContentService>()->GetContentEpisodes(GetParam(), EpisodeSortingOrder::ByOldestEpisodeNumber, 0, 99, true));
    ASSERT_THAT(episodes.Value().Items, testing::Not(IsEmpty()));

    for (auto const& episode : episodes.Value().Items)
    {
        SCOPED_TRACE(episode->Id);
        auto const presenter = Fetch(episode->Id);
        auto const& script = presenter->EpisodeScriptProvider();
        std::set<int64_t> reached;
        OpenView();
        m_view->AutoPlay().Set(true);
        m_view->CompleteCommand().WithoutCurrent().Subscribe(m_view.Get(), [&](auto const&) { reached.insert(m_view->CurrentOrderID()); });

        auto const play = m_view->PlayAsync(presenter->Registries(), script, 0, false, {});
        // Loading gets its own wait, so the frame limit below is spent on playback alone.
        StepUntil([&] { return play.IsDone() || m_view->PreloadProgress().Value() == 1; });
        // A script of 20 lines gets at most 2000 frames, or 1000 seconds of play. One that hangs
        // then fails on its status instead of blocking the run.
        for (auto frames = 100 * script.Count(); frames > 0 && !play.IsDone(); --frames)
            Frame::Step(0.5f);

        reached.erase(IScriptPlayer::noLine);
        EXPECT_EQ(play.Status(), TaskStatus::Succeeded);
        EXPECT_GT(script.Count(), 10);
        EXPECT_EQ(std::ssize(reached), script.Count());
        EXPECT_THAT(log.Lines(), IsEmpty());
    }
}

// The upper bound is excluded, so this runs novels 1 to 12.
INSTANTIATE_TEST_SUITE_P(, SampleLibrary, testing::Range(1, 13), testing::PrintToStringParamName());

}

}
