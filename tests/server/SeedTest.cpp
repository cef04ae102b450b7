/*
 * Compares the sample state that the server starts from with the tables shipped with the app. One
 * test follows each episode, script line and character to the rows and picture files that they
 * name, so that the app is never sent an ID it cannot show. The other goes from the app's shop
 * table to the items on sale and compares type, amount and price.
 */
#include "server/seed/Seed.h"

#include "engine/storage/Files.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "foundation/tables/CoverImageTable.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "foundation/tables/IllustrationTable.h"
#include "foundation/tables/ShopItemTable.h"
#include "foundation/tables/SpinePartsTable.h"
#include "tests/foundation/support/ShippedData.h"

#include <gtest/gtest.h>

namespace Plumvine::Server
{

namespace
{

// 0 stands for none.
void ExpectRow(auto const& table, char const* kind, std::optional<int64_t> id)
{
    // An absent ID counts as 0 and passes. The ID is read only after that check, and the message
    // is built only on failure, when there is an ID to print.
    EXPECT_TRUE(id.value_or(0) == 0 || table.Get(static_cast<int>(*id))) << kind << " " << *id;
}

TEST(Seed, NamesOnlyWhatTheAppHas)
{
    auto const tables = Testing::LoadShippedData().Tables;
    auto const state = MakeSampleState();
    // Guards against a seed that came out empty or short, with which the loops would check little
    // or nothing.
    ASSERT_EQ(state.Scripts.size(), 21u);
    for (auto const& [id, episode] : state.Episodes)
    {
        SCOPED_TRACE(id);
        ExpectRow(tables->CoverImageTable(), "cover", state.Novels.at(episode.NovelId).TemplateCoverId);
        ExpectRow(tables->EpisodeTitleTable(), "title card", episode.TitleTransitionId);
        // Each episode needs an entry in Scripts, even an empty one, because at() throws for a
        // missing key.
        for (auto const& line : state.Scripts.at(id))
        {
            ExpectRow(tables->BackgroundTable(), "background", line.BackgroundId);
            ExpectRow(tables->BGMTable(), "music", line.BgmId);
            ExpectRow(tables->BGEffectTable(), "effect", line.EffectId);
            ExpectRow(tables->IllustrationTable(), "illustration", line.IllustId);
            ExpectRow(tables->AnimationMotionTable(), "motion", line.MotionId);
            ExpectRow(tables->AnimationFacialTable(), "expression", line.FacialId);
            ExpectRow(tables->TextPrinterTable(), "printer", line.TextPrinterId);
            // It is not enough that the character exists: it has to belong to the same novel as
            // the episode.
            EXPECT_TRUE(line.CharId.value_or(0) == 0 || state.Characters.at(*line.CharId).NovelId == episode.NovelId);
        }
    }
    for (auto const& [id, character] : state.Characters)
    {
        // A picture name that leads to no file path makes value() throw, which also fails the
        // test.
        EXPECT_TRUE(Files::Exists(SamplePictureFile(character.Picture).value())) << character.Picture;
        for (auto const& part : character.PartsList)
            ExpectRow(tables->SpinePartsTable(), "part", part.PartIndex);
    }
}

// The app takes the name and the picture of a pass from its own table.
TEST(Seed, SellsWhatTheAppsShopTableDescribes)
{
    auto const items = MakeSampleState().Shop.Items;
    auto const rows = Testing::LoadShippedData().Tables->ShopItemTable().GetRowDataAll();
    // Without any rows the loop would pass without comparing anything.
    ASSERT_FALSE(rows.empty());
    for (auto const& row : rows)
    {
        auto const item = std::ranges::find(items, row->index, &ItemPacket::ItemId);
        // Ends the test here, because the next line reads through the iterator.
        ASSERT_NE(item, items.end()) << row->index;
        EXPECT_EQ(std::tuple(item->ItemType, item->Count, item->Price), std::tuple(row->itemType, row->amount, row->price)) << row->index;
    }
}

}

}
