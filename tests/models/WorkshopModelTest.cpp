#include "models/characters/CharacterPartModel.h"
#include "models/scripts/LocalEpisodeModel.h"

#include <gtest/gtest.h>

namespace Plumvine
{

namespace
{

TEST(EpisodeScriptUtility, CopiesLinesButNotTheCursor)
{
    IEpisodeScriptModel const line = NarrationScriptModel{12, 3, 101, "비가 왔다."};
    EXPECT_EQ(EpisodeScriptUtility::Copy(line, true), line);
    EXPECT_EQ(EpisodeScriptUtility::Copy(line, false), IEpisodeScriptModel(NarrationScriptModel{-1, 3, 101, "비가 왔다."}));
    EXPECT_EQ(EpisodeScriptUtility::With(line, {}, 9), IEpisodeScriptModel(NarrationScriptModel{12, 9, 101, "비가 왔다."}));
    EXPECT_EQ(EpisodeScriptUtility::Copy(DefaultScriptModel(), true), std::nullopt);
    EXPECT_EQ(EpisodeScriptUtility::With(DefaultScriptModel(), 1, 2), IEpisodeScriptModel());
}

TEST(LocalEpisodeModel, DraftKeepsEveryKindOfLine)
{
    LocalEpisodeModel const draft{5, 2,
        {
            {EpisodeScriptState::NONE, BackgroundScriptModel{1, 0, 7, 2, 3, true, false}, 1},
            {EpisodeScriptState::ADDED, CharacterScriptModel{-1, 1, 44, CharacterPosition::Left, 102, 103, false, true, 2, "안녕"}, 2},
            {EpisodeScriptState::UPDATED, IllustrationScriptModel{3, 2, {ImageSourceType::Url, 8}}, 3},
            {EpisodeScriptState::DELETED, NarrationScriptModel{4, 3, 102, "끝"}, -1},
            {},
        }};
    auto const read = FromJson<LocalEpisodeModel>(ParseJson(ToText(ToJson(draft))));
    EXPECT_EQ(read.CursorPosition, 2);
    EXPECT_EQ(read.Scripts.Items(), draft.Scripts.Items());
}

TEST(CharacterPartModel, ColoursComeFromThePaletteOrJoinIt)
{
    auto const red = DyeingColorSource::Create("ff0000", "800000FF");
    auto const blue = DyeingColorSource::Create("0000FF", "no colour");
    DyeingPaletteModel const palette{PartsType::Hair, {{0, red}, {1, blue}}, 1};

    EXPECT_EQ(palette.GetDyeingColor(DyeingColorSource::Create("FF0000FF", "800000")).Colors, palette.Colors);
    auto const unknown = palette.GetDyeingColor(DyeingColorSource::Create("FE0000", "800000"));
    EXPECT_EQ(unknown.Color.Index, 2);
    EXPECT_EQ(unknown.Colors.back(), unknown.Color);

    auto const row = std::make_shared<SpinePartsTableRowData>();
    row->index = 31;
    auto const dyed = CharacterPartModel(row, palette).With(0);
    EXPECT_EQ(dyed.With({}).ToPacket(), (CharacterPartPacket{31, -1, "FF0000FF", "800000FF"}));
    EXPECT_EQ(dyed.With(2).ToPacket(), (CharacterPartPacket{31, -1, "0000FFFF", "FFFFFFFF"}));
}

}

}
