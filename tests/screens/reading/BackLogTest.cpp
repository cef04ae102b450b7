/*
 * Tests the log of lines already read, from the conversion of script entries to the popup in a
 * running player. The utility tests compare finished entries, with their colour markup, for a
 * small script. The player tests advance the playback and watch how many items the list holds and
 * where it is scrolled.
 */
#include "engine/text/RichText.h"
#include "screens/reading/backlog/ViewerLogPopup.h"
#include "screens/reading/backlog/ViewerLogScrollAdapter.h"
#include "screens/reading/backlog/ViewerLogUtility.h"
#include "tests/engine/support/Touch.h"
#include "tests/screens/reading/PlayerFixture.h"

namespace Plumvine::Screens
{

namespace
{

TEST(ViewerLogUtility, ListsWhatWasSaidAndToldUpToTheLineOnStage)
{
    ICharacterRegistry characters;
    characters.Add(CharacterMetadata(7, "Ann", {}));
    IEpisodeScriptProvider const provider(0, "", "",
        {
            BackgroundEpisodeScript{.OrderId = 0},
            CharacterEpisodeScript{.OrderId = 1, .Id = 7, .Text = "Hello"},
            CharacterEpisodeScript{.OrderId = 2, .Id = 7, .Text = " \n"},
            IllustrationEpisodeScript{.OrderId = 3},
            CharacterEpisodeScript{.OrderId = 4, .Id = 8, .Text = "Who?"},
            NarrationEpisodeScript{.OrderId = 5, .Text = "Rain"},
        });

    // The background, the illustration and the blank line leave no entry. Character 8 is not
    // registered, so its line is kept with an empty name.
    EXPECT_THAT(ViewerLogUtility::BuildViewerLogs(provider, characters, 99),
        ElementsAre(ViewerLogModel{1, "<color=#82828E>Ann</color>", "<color=#B3B3C0>Hello</color>"},
            ViewerLogModel{4, "<color=#82828E></color>", "<color=#B3B3C0>Who?</color>"},
            ViewerLogModel{5, "<color=#4E4E56>WORKSHOP_TEXT_NARRATION</color>", "<color=#7A7A84>Rain</color>"}));
    EXPECT_THAT(ViewerLogUtility::BuildViewerLogs(provider, characters, 4), SizeIs(2));
    EXPECT_THAT(ViewerLogUtility::BuildViewerLogs(provider, characters, 0), IsEmpty());
}

TEST(ViewerLogUtility, AnAuthorsTextIsNoMarkup)
{
    std::string const text = "</color><size=900>big</size>";
    auto const entry = ViewerLogUtility::Convert(NarrationEpisodeScript{.Text = text}, {});
    // The two tags found are the colour pair that the conversion itself puts around the message.
    // The three from the author's text must not be recognised as tags.
    EXPECT_THAT(FindRichTextTags(entry.value().Message), SizeIs(2));
}

using BackLog = PlayerFixture;

TEST_F(BackLog, OpensAtItsEndAndFollowsThePlaybackUnlessItIsDragged)
{
    auto const play = PlayNarration(40);
    // The first line is already on stage, so 20 steps make 21 entries.
    for (auto line = 0; line < 20; ++line)
        Advance();
    Await(m_view->SetScreenModeAsync(true));
    StepFrames();
    Tap(Shown("logButton"));
    StepSeconds(0.3);
    auto const list = m_service->Popups().at(0)->Node().FindDown<ViewerLogScrollAdapter>();
    EXPECT_EQ(list->ItemCount(), 21);
    EXPECT_NEAR(list->DistanceToEnd(), 0, 1);

    Advance();
    StepSeconds(0.4);
    EXPECT_EQ(list->ItemCount(), 22);
    EXPECT_NEAR(list->DistanceToEnd(), 0, 1);

    PressAt(MiddleOf(list->Node()));
    MoveTo(MiddleOf(list->Node()) - Vec2{0, 100});
    MoveTo(MiddleOf(list->Node()) - Vec2{0, 200});
    // The pointer is still down here. A new line must be added to the list without moving it to
    // the end, so the position is compared with the one reached by dragging.
    auto const position = list->Position();
    Advance();
    StepSeconds(0.4);
    EXPECT_EQ(list->ItemCount(), 23);
    EXPECT_NEAR(list->Position(), position, 1);
    ReleasePointer();

    m_service->OnClickBackKey();
    EXPECT_THAT(m_service->Popups(), IsEmpty());
}

TEST_F(BackLog, OneThatOpenedEmptyShowsTheLinesThatCome)
{
    // The script begins with a background, which leaves no entry. That makes it possible to open
    // the log during playback while it is still empty.
    auto const script = Script({BackgroundEpisodeScript{.Id = 1}, NarrationEpisodeScript{.TextPrinterId = 101, .Text = "Rain"}}, 1);
    m_view->OpenLogView(script, {});
    // Before playback there is nothing to show, and no popup opens.
    EXPECT_THAT(m_service->Popups(), IsEmpty());

    auto const play = m_view->PlayAsync(Registries(), script, 0, std::nullopt, {});
    StepUntil([&] { return m_view->State() == EpisodePlayerViewState::Playing; });
    m_view->OpenLogView(script, {});
    // The popup is already open when the narration arrives, so it has to pick the line up by
    // itself.
    RunToWait();
    StepSeconds(0.3);
    EXPECT_THAT(TextsIn(m_service->Popups().at(0)->Node()), Contains(HasSubstr("Rain")));
}

}

}
