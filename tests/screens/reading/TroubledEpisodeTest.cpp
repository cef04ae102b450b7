/*
 * Plays scripts with missing pieces to their end, and closes the view at many moments of a sound
 * script to see what stays behind. The first two tests await the whole playback on auto play and
 * then look at the stage, the log or the view's state. The closing tests stop partway, let pending
 * work run out, and compare the number of live objects with that of an earlier round.
 */
#include "core/App.h"
#include "engine/objects/Census.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/IllustrationTable.h"
#include "screens/reading/viewer/EpisodePlayerUtility.h"
#include "tests/engine/support/Touch.h"
#include "tests/screens/reading/PlayerFixture.h"

namespace Plumvine::Screens
{

namespace
{

// No table or registry used here has an entry with this id.
constexpr int64_t unknown = 987654;

NarrationEpisodeScript Narration(std::string text)
{
    return {.TextPrinterId = 101, .Text = std::move(text)};
}

using TroubledEpisode = PlayerFixture;

TEST_F(TroubledEpisode, GoesOnPastALineThatNamesWhatIsNotThereAndLogsWhichItIs)
{
    auto registries = Registries();
    // Uploads 1 to 3 have entries but cannot be loaded, each for a different reason, while the
    // unknown id has no entry at all. Both a failed lookup and a failed load are covered this way.
    registries.IllustrationRegistry = EpisodePlayerUtility::BuildIllustrationRegistry(App::Get<AppTableMgr>()->IllustrationTable(),
        {{1, m_server->Address() + "/no/such.png"}, {2, "http://127.0.0.1:1/refused.png"}, {3, ""}});
    std::pair<char const*, IEpisodeScript> const cases[] = {
        {"character", CharacterEpisodeScript{.Id = unknown, .TextPrinterId = 1, .Text = "Hello"}},
        {"background", BackgroundEpisodeScript{.Id = unknown, .Transition = true}},
        {"music", BackgroundEpisodeScript{.Id = 1, .BgmId = unknown}},
        {"effect", BackgroundEpisodeScript{.Id = 1, .EffectId = unknown}},
        {"dialogue box", CharacterEpisodeScript{.TextPrinterId = unknown, .Text = "Hello"}},
        {"narration box", NarrationEpisodeScript{.TextPrinterId = unknown, .Text = "Rain"}},
        {"picture", IllustrationEpisodeScript{.Type = ImageSourceType::Template, .Id = unknown}},
        {"deleted upload", IllustrationEpisodeScript{.Type = ImageSourceType::Url, .Id = unknown}},
        {"upload that is not found", IllustrationEpisodeScript{.Type = ImageSourceType::Url, .Id = 1}},
        {"upload that is out of reach", IllustrationEpisodeScript{.Type = ImageSourceType::Url, .Id = 2}},
        {"upload without an address", IllustrationEpisodeScript{.Type = ImageSourceType::Url, .Id = 3}},
    };
    for (auto const& [name, line] : cases)
    {
        SCOPED_TRACE(name);
        LogCapture const log;
        OpenView();
        m_view->AutoPlay().Set(true);
        // The troubled line stands at position 1, so its script id is 101, the one the log has to
        // name. The narration behind it proves that playback went on.
        auto const script = Script({BackgroundEpisodeScript{.Id = 1}, line, Narration("after")}, 1);
        // Without an end scene the stage still shows the last line when the task is done.
        EXPECT_NO_THROW(Await(m_view->PlayAsync(registries, script, 0, std::nullopt, {})));
        EXPECT_THAT(TextsIn(Stage()), ElementsAre("after"));
        EXPECT_THAT(log.Lines(), Contains(HasSubstr("script id 101")));
    }
}

TEST_F(TroubledEpisode, AScriptThatWasCutStillComesToItsEnd)
{
    struct Case
    {
        char const* Name;
        IEpisodeScriptProvider Lines;
        int StartPosition = 0;
    };

    // The start position of 40 lies far beyond a script of two lines, as when a reader's saved
    // place no longer exists.
    Case const cases[] = {
        {"no lines", Script({}, 1)},
        {"no opening background", Script({Narration("alone")}, 1)},
        {"nothing after the background", Script({BackgroundEpisodeScript{.Id = 1}}, 1)},
        {"unknown title card", Script({BackgroundEpisodeScript{.Id = 1}, Narration("alone")}, unknown)},
        {"cut before the reading position", Script({BackgroundEpisodeScript{.Id = 1}, Narration("alone")}, 1), 40},
        {"cut inside a character", Script({Narration("\xEB\xB9\x84\xEA\xB0")})},
    };
    for (auto const& [name, script, start] : cases)
    {
        SCOPED_TRACE(name);
        LogCapture const log;
        OpenView();
        m_view->AutoPlay().Set(true);
        EXPECT_NO_THROW(Await(m_view->PlayAsync(Registries(), script, start, true, {})));
        // Progress has to arrive at 1 even for the script without lines, or a wait for loading
        // would never end.
        EXPECT_EQ(m_view->PreloadProgress().Value(), 1);
        EXPECT_EQ(m_view->State(), EpisodePlayerViewState::Finished);
    }
}

// Holds one script that passes through music, typing, a transition and a picture, and a routine
// that closes the view at a chosen moment and counts what is left. Each round opens its own view,
// so rounds can follow one another within a test.
class ClosingTheView : public PlayerFixture
{
protected:
    ClosingTheView()
        : m_registries(Fetch(Sample::Episode(Sample::rainNovel, 1))->Registries())
        , m_script(Script(
              {
                  // The moments below are found by order id, so the positions matter: 0 starts the
                  // music, 1 types a text long enough to be interrupted, 2 changes background and
                  // music with a transition, and 3 shows a picture. A line put in between would
                  // shift them.
                  BackgroundEpisodeScript{.Id = 1, .BgmId = 1, .EffectId = 1},
                  CharacterEpisodeScript{.Id = m_registries.CharacterRegistry.All().at(0)->Id,
                      .Position = CharacterPosition::Left,
                      .TextPrinterId = 1,
                      .Text = std::string(100, 'a')},
                  BackgroundEpisodeScript{.Id = 2, .BgmId = 2, .Transition = true},
                  IllustrationEpisodeScript{.Type = ImageSourceType::Template, .Id = m_registries.IllustrationRegistry.All().at(0)->Id},
                  Narration("end"),
              },
              1))
    {
    }

    // Plays up to a moment, closes the view there and tells how many objects are left.
    size_t CloseAfter(std::function<void()> const& reachMoment)
    {
        OpenView();
        m_view->AutoPlay().Set(true);
        // The token is empty, so the cancellation expected below can only come from closing the
        // view.
        auto const play = m_view->PlayAsync(m_registries, m_script, 0, true, {});
        reachMoment();
        CloseView();
        // The music has to stop with the close itself, before another frame runs.
        EXPECT_FALSE(m_sound->Source().Clip());

        StepFrames(2);
        EXPECT_EQ(play.Status(), TaskStatus::Cancelled);
        Settle();
        StepSeconds(0.3); // The back log fades out.
        // Asked again because a load that was under way at the close could have set a clip in the
        // frames since.
        EXPECT_FALSE(m_sound->Source().Clip());
        EXPECT_THAT(App::Get<AssetManagement::IAssetMgr>().As<AssetManagement::ContentAssetMgr>()->HeldIds(), IsEmpty());
        EXPECT_THAT(m_service->Popups(), IsEmpty());
        EXPECT_EQ(Census::Coroutines(), 0u);
        // Counted last, when fades and cancelled work are over, as their objects would otherwise
        // be taken for leftovers.
        return Census::Objects();
    }

    // The seconds run from the frame in which the line becomes current, so they pick a moment
    // within that line.
    void RunToLine(int64_t orderId, double seconds) const
    {
        StepUntil([&] { return m_view->CurrentOrderID() == orderId; });
        StepSeconds(seconds);
    }

    void RunToEndScene() const
    {
        StepUntil([&] { return m_view->IsLastCommand(); });
        StepSeconds(1);
    }

    void Seek(float share) const
    {
        // A share of 0 is the left edge and 1 the right. A track at 100 that is 400 wide is tapped
        // at 460 for 0.9. The track must be on show, or Shown throws.
        auto const track = Shown("Track").WorldRect();
        TapAt({track.X + track.Width * share, track.Center().Y});
    }

    // Declared before the script, whose initialiser takes a character and a picture id from these
    // registries.
    StageRegistries const m_registries;
    IEpisodeScriptProvider const m_script;
};

TEST_F(ClosingTheView, LeavesNothingBehindAtAnyMoment)
{
    // Progress may jump past the share within one frame, so this asks for at least that much.
    auto const loadTo = [this](float share) { StepUntil([&] { return m_view->PreloadProgress().Value() >= share; }); };
    std::pair<char const*, std::function<void()>> const moments[] = {
        {"at once", [] {}},
        {"loading", [&] { loadTo(0.01f); }},
        {"nearly loaded", [&] { loadTo(0.6f); }},
        {"title", [&] { RunToLine(0, 0.5); }},
        {"typing", [&] { RunToLine(1, 0.2); }},
        {"fading out", [&] { RunToLine(2, 0.1); }},
        {"fading in", [&] { RunToLine(2, 0.7); }},
        {"paused", [&] { RunToLine(2, 0.1), m_view->IsPaused().Set(true), StepFrames(); }},
        {"seeking on from the title", [&] { RunToLine(0, 0.5), Seek(0.9f); }},
        {"seeking back from a fade", [&] { RunToLine(2, 0.1), Seek(0); }},
        {"back log in full screen", [&] { RunToLine(3, 0.1), Await(m_view->SetScreenModeAsync(true)), m_view->OpenLogView(m_script, {}); }},
        {"end scene", [&] { RunToEndScene(); }},
    };

    // What is made at first use and kept, such as the input queue, exists after one round.
    LogCapture const log;
    // A new moment that opens another part of the view needs that part opened here too, or objects
    // kept from its first use would count as left behind.
    auto const baseline = CloseAfter([&] { RunToLine(0, 0), Seek(1), m_view->OpenLogView(m_script, {}), RunToEndScene(); });
    for (auto const& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        EXPECT_EQ(CloseAfter(reach), baseline);
        EXPECT_THAT(log.Lines(), IsEmpty());
    }
}

}

}
