/*
 * Checks the script document as an editor's list uses it: rows are lines plus one cursor row, and
 * the opening background stays on top. The tests load a script, edit it by row and compare the
 * rows as words or single lines with their ids. The dragger turns a whole drag into one move of
 * the document. The last test covers turning a line into another speaker's or into narration.
 */
#include "tests/workshop/editor/Lines.h"
#include "workshop/editor/list/Dragger.h"
#include "workshop/editor/script/LineNavigator.h"

#include <gmock/gmock.h>

namespace Plumvine::Workshop::Testing
{

using enum ScriptDocument::Insertion;

TEST(ScriptDocument, WhatDoesNotFitChangesNothing)
{
    // The rows are bg a | b, numbered 0 to 3, so 5 is past the end and row 2 is the cursor, which
    // cannot be removed. Nothing goes above or moves the opening, no line has order id 7, and
    // setting the text a line already has is no edit.
    auto const document = DocumentOf("bg a b", 1);
    EXPECT_EQ(document->Insert(0, Unsaved(-1, "x")), Refused);
    EXPECT_EQ(document->Insert(5, Unsaved(-1, "x")), Refused);
    document->Remove(0);
    document->Remove(2);
    document->Remove(-1);
    document->MoveTo(1, 0);
    document->MoveTo(0, 1);
    document->MoveTo(1, 4);
    document->Update(Saved(7, "x"));
    document->SetText(1, "a");
    document->SetText(0, "x");
    document->Restore();
    EXPECT_EQ(Words(document->Items()), "bg a | b");
    EXPECT_FALSE(document->Modified().Value());
}

TEST(ScriptDocument, AnUnknownCursorPositionIsBelowTheOpening)
{
    EXPECT_EQ(Words(DocumentOf("bg a", 9)->Items()), "bg | a");
}

TEST(ScriptDocument, TakesRowsUpToTheLimitAndKeepsALongerScriptWhole)
{
    auto const document = DocumentOf("bg", 0);
    // The count includes the cursor, so a document is full at 998 lines.
    while (document->Count() < 999)
        ASSERT_EQ(document->Insert(1, Unsaved(-1, "x")), Done);
    EXPECT_EQ(document->Insert(1, Unsaved(-1, "y")), Full);

    auto lines = document->Lines();
    lines.insert(lines.end(), {Unsaved(2000, "p"), Unsaved(2001, "q")});
    document->Load(lines, 0, 0, false);
    // The rows are now 998 lines, p, q and the cursor, 1001 in all, with q at 1000. Moving,
    // removing and restoring must work above the limit, which holds only for inserting.
    document->MoveTo(1000, 2);
    document->Remove(2);
    document->Restore();
    EXPECT_EQ(document->Count(), 1001);
    EXPECT_EQ(WordOf(*document->At(2)), "q");
}

TEST(ScriptDocument, NewLinesNeverRepeatAnOrderId)
{
    auto const document = DocumentOf("bg a b", 0);
    document->Remove(3);
    document->Load(SavedLines("bg a"), 0, 0, false);
    // Order id 2 belonged to the removed b and is not given out again, even after a load without
    // it. The copy of a gets 3 and loses its script id.
    document->Insert(1, *document->At(2));
    EXPECT_EQ(*document->At(1), Unsaved(3, "a"));

    // The third argument is an order id already used up, so the next line gets 8 although the
    // highest one loaded is 1.
    document->Load(SavedLines("bg a"), 0, 7, false);
    document->Insert(1, BackgroundScriptModel::DEFAULT());
    EXPECT_EQ(document->At(1)->OrderId(), 8);
}

TEST(ScriptDocument, OnlyTheLastDeletionComesBackAndOnlyUntilTheNextEdit)
{
    auto const document = DocumentOf("bg a b c", 3);
    document->Remove(1);
    document->Remove(1);
    EXPECT_TRUE(document->Restorable().Value());
    document->Restore();
    document->Restore();
    EXPECT_EQ(Words(document->Items()), "bg b c |");
    EXPECT_EQ(*document->At(1), Saved(2, "b"));

    document->Remove(1);
    // SetText goes by order id: c has 3 but stands at row 1 by now. A change of text does not end
    // the chance to restore.
    document->SetText(3, "d");
    document->Restore();
    EXPECT_EQ(Words(document->Items()), "bg b d |");

    document->Remove(1);
    // Row 2 is the cursor, and even moving that ends it.
    document->MoveTo(2, 1);
    EXPECT_FALSE(document->Restorable().Value());
}

TEST(ScriptDocument, ALineComesBackAfterASaveHasBroughtOtherLines)
{
    auto const document = DocumentOf("bg a b mine", 0);
    document->Remove(4);
    document->Load({Saved(0, ""), Saved(3, "theirs")}, 0, 3, false);
    // The line had order id 3 and row 4. The loaded script has given 3 to another line and has
    // only three rows, so the line comes back at the end as an unsaved one with order id 4.
    document->Restore();
    EXPECT_EQ(Words(document->Items()), "bg | theirs mine");
    EXPECT_EQ(*document->At(3), Unsaved(4, "mine"));
}

TEST(ScriptDocument, AVisibleCharacterWithoutWordsIsSilent)
{
    for (auto const isVisible : {true, false})
    {
        auto const document = DocumentOf("bg", 0);
        document->Insert(1, CharacterScriptModel{.IsVisible = isVisible, .Text = "a"});
        document->SetText(1, " ");
        EXPECT_EQ(document->At(1)->As<CharacterScriptModel>()->IsSilent, isVisible);
        document->SetText(1, "b");
        EXPECT_FALSE(document->At(1)->As<CharacterScriptModel>()->IsSilent);
    }
}

TEST(ScriptDocument, ABoxIsComparedWithTheLastLineOfItsKind)
{
    auto const document = Make<ScriptDocument>();
    document->Load({BackgroundScriptModel{.BackgroundId = 0}, CharacterScriptModel{.OrderId = 1, .TextPrinterId = 2},
                       NarrationScriptModel{.OrderId = 2}, BackgroundScriptModel{.OrderId = 3, .BackgroundId = 5},
                       CharacterScriptModel{.OrderId = 4, .TextPrinterId = 2}, CharacterScriptModel{.OrderId = 5, .TextPrinterId = 1}},
        5, 0, false);
    // The first value tells whether the last line of the same kind above had the same box. Row 4
    // has printer 2 like row 1, across the narration and background between them, while row 5
    // changes to 1. The second is the background, where id 0 is given as 1. GetCurrentBackgroundId
    // returns the 0 unchanged.
    EXPECT_EQ(document->GetCheckHistory(1), (ScriptHistory{false, 1}));
    EXPECT_EQ(document->GetCheckHistory(2), (ScriptHistory{false, 1}));
    EXPECT_EQ(document->GetCheckHistory(4), (ScriptHistory{true, 5}));
    EXPECT_EQ(document->GetCheckHistory(5), (ScriptHistory{false, 5}));
    EXPECT_EQ(document->GetCurrentBackgroundId(2), 0);
    EXPECT_EQ(document->GetCurrentBackgroundId(3), 5);
}

TEST(ScriptDocument, ALineOfAnUnknownKindIsNoCursor)
{
    auto const document = Make<ScriptDocument>();
    document->Load({Saved(0, ""), UnknownScriptModel{101, 1}, Saved(2, "a")}, 2, 0, false);
    // The cursor belongs below order id 2, which is row 3. Lines leaves the cursor out and keeps
    // the unknown line.
    EXPECT_EQ(document->CursorIndex(), 3);
    EXPECT_EQ(document->Lines().size(), 3u);
}

TEST(Dragger, MakesOneMoveAtTheDrop)
{
    struct Case
    {
        int64_t Cursor;
        int Lifted;
        std::optional<int> Gap;
        std::string Rows;
    };
    // The gap counts rows with the lifted one taken out. Lifting a from bg a b c | leaves bg b c
    // |, and gap 3 puts it after c. Gap 0 is held to 1, below the opening, and 99 to the end. The
    // cursor can be lifted like a line, as in the last case.
    for (auto const& [cursor, lifted, gap, rows] : {
             Case{0, 3, std::nullopt, "bg | a b c"},
             Case{0, 2, std::nullopt, "bg | a b c"},
             Case{3, 1, 3, "bg b c a |"},
             Case{3, 3, 0, "bg c a b |"},
             Case{0, 2, 99, "bg | b c a"},
             Case{1, 4, 2, "bg a c | b"},
             Case{1, 2, 4, "bg a b c |"},
         })
    {
        SCOPED_TRACE(rows);
        auto const document = DocumentOf("bg a b c", cursor);
        auto const before = document->Items();
        Dragger dragger(*document, lifted);
        if (gap)
            dragger.MovePlaceholder(*gap);
        // Moving the placeholder must leave the document alone until the drop.
        EXPECT_EQ(document->Items(), before);

        auto const index = dragger.Drop(*document);
        EXPECT_EQ(Words(document->Items()), rows);
        EXPECT_EQ(*document->At(index), before[lifted]);
        EXPECT_EQ(document->Modified().Value(), gap.has_value());
    }
}

TEST(LineNavigator, AnotherSpeakerKeepsTheTextAndTheIds)
{
    using enum CharacterPosition;
    CharacterScriptModel const spoken{7, 3, 11, Left, 102, 103, false, false, 2, "a"};
    NarrationScriptModel const narration{7, 3, 102, "a"};
    // A line that already has a speaker changes only in character and position. Narration has no
    // such settings, so they start from defaults, and its own printer 102 is not carried over.
    EXPECT_EQ(WithSpeaker(spoken, 12, Right), (CharacterScriptModel{7, 3, 12, Right, 102, 103, false, false, 2, "a"}));
    EXPECT_EQ(WithSpeaker(narration, 12, Right), (CharacterScriptModel{7, 3, 12, Right, 101, 101, true, false, 1, "a"}));
    EXPECT_TRUE(WithSpeaker(NarrationScriptModel{.Text = " "}, 12, Right).As<CharacterScriptModel>()->IsSilent);
    EXPECT_EQ(AsNarration(spoken), (NarrationScriptModel{7, 3, 101, "a"}));
    EXPECT_EQ(AsNarration(narration), narration);
}

}
