/*
 * Checks how a local draft is made from the difference between a saved script and an edited one,
 * and how that draft is merged into what the server now holds. DraftOf plays the device: it lists
 * the changes with the link of each line to the next, and adds what the merge needs to know of the
 * lines' former state. The merged script is compared mostly as words. Drafts that contradict
 * themselves must give no result and one warning.
 */
#include "workshop/editor/script/MergeScripts.h"

#include "tests/engine/support/LogCapture.h"
#include "tests/workshop/editor/Lines.h"
#include "workshop/editor/script/ScriptCheckForDebug.h"

#include <gmock/gmock.h>

namespace Plumvine::Workshop::Testing
{

using enum EpisodeScriptState;
using Entries = std::vector<ManagedEpisodeScriptModel>;
using Script = std::vector<IEpisodeScriptModel>;

namespace
{

auto const bg = Saved(0, "");
auto const a = Saved(1, "a");
auto const b = Saved(2, "b");
auto const c = Saved(3, "c");

// The withdrawn lines have to be added before the relinked ids and the former lines are worked
// out, since both are taken from the whole list. The script must not be empty, because the cursor
// is put at its last line.
LocalEpisodeModel DraftOf(SavedScripts const& base, Script const& mine)
{
    auto changes = ScriptChanges(base, mine);
    auto const withdrawn = WithdrawnLines(base, mine);
    changes.insert(changes.end(), withdrawn.begin(), withdrawn.end());
    return {
        .CursorPosition = mine.back().OrderId(),
        .Scripts = changes,
        .RelinkedOrderIds = RelinkedOrderIds(base, changes),
        .FormerLines = FormerLines(base, changes),
        .Unconfirmed = base.Unconfirmed,
    };
}

}

TEST(ScriptChanges, ListsTheLinesInTheirOrderAndThenTheDeletedOnes)
{
    SavedScripts const saved{{bg, a, b}, {}};
    auto const added = Unsaved(8, "new");
    auto const edited = Saved(2, "B");
    EXPECT_EQ(ScriptChanges(saved, saved.Lines), Entries());
    // The last value is the order id of the line below, or -1 at the end. Deleting b turns the
    // link of a from 2 to -1, so a is listed although its text is the same.
    EXPECT_EQ(ScriptChanges(saved, Script{bg, a}), (Entries{{UPDATED, a, -1}, {DELETED, b, -1}}));
    // Swapping two lines changes all three links: bg from 1 to 2, b from -1 to 1 and a from 2 to
    // -1.
    EXPECT_EQ(ScriptChanges(saved, Script{bg, b, a}), (Entries{{UPDATED, bg, 2}, {UPDATED, b, 1}, {UPDATED, a, -1}}));

    auto const changes = ScriptChanges(saved, Script{bg, added, edited});
    EXPECT_EQ(changes, (Entries{{UPDATED, bg, 8}, {ADDED, added, 2}, {UPDATED, edited, -1}, {DELETED, a, -1}}));
    // Only bg is listed for its link alone. The line with order id 2 has a new text too.
    EXPECT_THAT(RelinkedOrderIds(saved, changes), testing::ElementsAre(0));
}

TEST(ScriptChanges, TheCheckNamesWhatIsWrong)
{
    // The check logs one line even when nothing is wrong, as in the first row. The last two rows
    // are about the end of the chain: no entry links to -1, then two do, and their order ids are
    // named. A deleted entry with -1 does not count as an end.
    for (auto const& [changes, finding] : std::vector<std::pair<Entries, std::string>>{
             {{{UPDATED, a, -1}, {DELETED, b, -1}}, "이상 없습니다."},
             {{{DELETED, bg, -1}}, "맨 상단 배경 아이템에 문제 발생 [DELETED]"},
             {{{UPDATED, a, 2}, {UPDATED, a, 2}}, "중복된 ScriptId\n scriptId: 101 orderId: 1"},
             {{{ADDED, a, 2}}, "유효하지 않는 상태 [ADDED]\n scriptId: 101 orderId: 1"},
             {{{UPDATED, b, 1}}, "하나도 없음"},
             {{{UPDATED, a, -1}, {UPDATED, b, -1}}, "orderIds = 1, 2, "},
         })
    {
        Trellis::Testing::LogCapture const log;
        ScriptCheckForDebug({{bg, a, b}, {}}, changes);
        EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr(finding)));
    }
}

TEST(MergeScripts, KeepsTheWorkOfBothDevices)
{
    struct Case
    {
        std::string What;
        Script Mine;
        Script Server;
        std::string Merged;
    };
    auto const x = Unsaved(4, "x");
    auto const y = Unsaved(5, "y");
    auto const theirs = Saved(4, "theirs");
    for (auto const& [what, mine, server, merged] : {
             Case{"new lines in a row, and a move", {bg, c, x, y, a, b}, {bg, a, b, c}, "bg c x y a b"},
             Case{"the reply was lost", {bg, a, x, y, c}, {bg, a, Saved(4, "x"), Saved(5, "y"), c}, "bg a x y c"},
             Case{"written on after a lost reply", {bg, a, Unsaved(4, "X"), b, c}, {bg, a, Saved(4, "x"), b, c}, "bg a X x b c"},
             Case{"both added at the end", {bg, a, b, c, x, y}, {bg, a, b, c, theirs}, "bg a b c x y theirs"},
             Case{"both added elsewhere", {bg, a, b, x, c}, {bg, theirs, a, b, c}, "bg theirs a b x c"},
             Case{"they edited the line above mine", {bg, a, x, b, c}, {bg, Saved(1, "A"), b, c}, "bg A x b c"},
             Case{"they deleted the line above mine", {bg, a, x, b, c}, {bg, b, c}, "bg x b c"},
             Case{"they deleted the line below mine", {bg, a, x, b, c}, {bg, a, c}, "bg a x c"},
             Case{"they deleted what I edited", {bg, a, Saved(2, "B"), c}, {bg, a, c}, "bg a B c"},
             Case{"they gave its order id to another line", {bg, a, b}, {bg, a, b, NarrationScriptModel{900, 3, 101, "z"}}, "bg a b z"},
         })
    {
        SCOPED_TRACE(what);
        auto const draft = DraftOf({{bg, a, b, c}, {}}, mine);
        auto const result = MergeScripts(server, draft, draft.CursorPosition).value();
        EXPECT_EQ(Words(result.Lines), merged);

        std::map<int64_t, std::string> byOrderId;
        // Emplacing fails on a repeated order id, as would happen if x and theirs both kept 4.
        for (auto const& line : result.Lines)
            EXPECT_TRUE(byOrderId.emplace(line.OrderId(), WordOf(line)).second);
        // The cursor must follow its line when that gets a new order id. An id that no line has
        // gives an empty word here and fails.
        EXPECT_EQ(byOrderId[result.CursorPosition], WordOf(mine.back()));
    }
}

TEST(MergeScripts, KnowsTheNewLinesOfALostSaveWhateverHasBecomeOfThem)
{
    Script const sent{bg, a, Unsaved(4, "x"), Unsaved(5, "y"), b};
    // The second member holds the changes of a save whose outcome is not known. With it, the
    // server's x and y are known as this device's own: X takes the place of x and the withdrawn y
    // goes. If the save did not arrive, the same draft gives the same lines without theirs.
    SavedScripts const base{{bg, a, b}, ScriptChanges({{bg, a, b}, {}}, sent)};
    auto const draft = DraftOf(base, {bg, Unsaved(4, "X"), a, b});
    Script const server{bg, a, Saved(4, "x"), Saved(5, "y"), b, Saved(6, "theirs")};
    EXPECT_EQ(Words(MergeScripts(server, draft, 0)->Lines), "bg X a b theirs");
    EXPECT_EQ(Words(MergeScripts(base.Lines, draft, 0)->Lines), "bg X a b");
}

TEST(MergeScripts, WhereBothHaveChangedALineTheLaterOneHolds)
{
    auto const d = Saved(4, "d");
    auto draft = DraftOf({{bg, a, b, c, d}, {}}, {bg, Saved(1, "A"), Saved(2, "B"), Unsaved(5, "x")});
    Script const server{bg, Saved(1, "a?"), b, Saved(3, "c?"), d};
    // The draft edits a and b, deletes c and d and adds x, while the server has changed a and c.
    // Here the draft holds in both conflicts.
    EXPECT_EQ(Words(MergeScripts(server, draft, 0)->Lines), "bg A B x");
    draft.IsOvertaken = true;
    // Now the server's a? and c? hold. B, the deletion of d and the new x stay, as the server did
    // not touch those lines.
    EXPECT_EQ(Words(MergeScripts(server, draft, 0)->Lines), "bg a? B x c?");
}

// Such a draft told nothing of what the lines were before, and took a line of an unknown kind for a cursor.
TEST(MergeScripts, OpensADraftOfAnEarlierVersion)
{
    auto draft = FromJson<LocalEpisodeModel>(ParseJson(R"({"episodeId": 1, "cursorPosition": 4, "scripts": [
        {"state": 2, "script": {"kind": 4, "value": {"scriptId": 101, "orderId": 1, "textPrinterId": 101, "text": "A"}}, "nextOrderId": 2},
        {"state": 2, "script": {"kind": 0, "value": {"scriptId": 102, "orderId": 2}}, "nextOrderId": 4},
        {"state": 1, "script": {"kind": 4, "value": {"scriptId": -1, "orderId": 4, "textPrinterId": 101, "text": "x"}}, "nextOrderId": -1}],
        "relinkedOrderIds": [], "knownDigests": ["5dcd"]})"));
    Script const server{bg, a, UnknownScriptModel{102, 2, "{}"}};
    // The line of unknown kind is taken from the server as it stands, though the draft has an
    // entry for it.
    EXPECT_EQ(MergeScripts(server, draft, 0)->Lines, (Script{bg, Saved(1, "A"), server[2], Unsaved(4, "x")}));
    draft.IsOvertaken = true;
    EXPECT_EQ(MergeScripts(server, draft, 0)->Lines, (Script{bg, a, server[2], Unsaved(4, "x")}));
}

TEST(MergeScripts, RejectsADraftThatContradictsItself)
{
    auto const x = Unsaved(8, "x");
    // The last four rows break the rules on ids: an added line already has script id 108, an added
    // line claims order id 0 of the opening, an updated line has no script id, and the opening is
    // deleted. Just one warning is logged for each draft.
    for (auto const& [entries, warning] : std::vector<std::pair<Entries, std::string>>{
             {{{NONE, x, -1}}, "CurrentState"},
             {{{ADDED, std::nullopt, -1}}, "CurrentState"},
             {{{UPDATED, a, 2}, {UPDATED, NarrationScriptModel{101, 2}, -1}}, "중복된 scriptId"},
             {{{ADDED, x, 1}, {ADDED, x, 2}}, "중복된 orderId"},
             {{{ADDED, x, 0}}, "nextOrderId가 0"},
             {{{ADDED, x, 1}, {ADDED, Unsaved(9, "y"), 1}}, "중복된 nextOrderId"},
             {{{ADDED, Saved(8, "x"), -1}}, "Script를"},
             {{{ADDED, Unsaved(0, "x"), -1}}, "Script를"},
             {{{UPDATED, Unsaved(1, "x"), -1}}, "Script를"},
             {{{DELETED, bg, -1}}, "Script를"},
         })
    {
        Trellis::Testing::LogCapture const log;
        EXPECT_FALSE(MergeScripts(Script{bg, a, b}, {1, 0, entries, {}}, 0)) << warning;
        EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr(warning)));
    }
}

}
