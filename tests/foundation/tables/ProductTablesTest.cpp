#include "engine/platform/Platform.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "foundation/tables/PaletteTable.h"
#include "foundation/tables/PaletteTools.h"
#include "foundation/tables/SafeAreaTable.h"
#include "foundation/tables/SpineCustomPartsTable.h"
#include "foundation/tables/SpineHeadPartsPositionTable.h"
#include "foundation/tables/SpinePartsTable.h"
#include "foundation/tables/SuggestedTagTable.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "foundation/tables/UISceneTable.h"
#include "tests/foundation/support/TableExport.h"

#include <gmock/gmock.h>

using namespace Plumvine;
using Plumvine::Testing::ExportOf;
using testing::ElementsAre;
using testing::FieldsAre;

TEST(SafeAreaTable, TheFirstModelThatOccursInTheDevicesNameDecides)
{
    SafeAreaTable table;
    table.LoadFromAsset(ExportOf({{"index", {"1", "2"}}, {"ModelName", {"Tab 7", "Tab"}}, {"SAFE_AREA_X", {"100", "0"}},
        {"SAFE_AREA_Y", {"25"}}, {"SAFE_AREA_Width", {"600"}}, {"SAFE_AREA_Height", {"300"}}, {"SCREEN_Width", {"800"}},
        {"SCREEN_Height", {"400"}}, {"SAFE_AREA_Offset_Top", {"", "30"}}, {"SAFE_AREA_Offset_Bottom", {"", "5"}}}));
    Platform::Get().SetScreenSize({800, 2400});
    Platform::Get().SetSafeAreaInsets({.Top = 100});

    for (auto const& [model, expected] :
        std::map<std::string, Rect>{{"My Tab 7s", {50, 300, 600, 1800}}, {"Tab 8", {0, 5, 800, 2265}}, {"tab 7", {0, 0, 800, 2300}}})
    {
        Platform::Get().SetDeviceModel(model);
        EXPECT_EQ(table.GetSafeArea(), expected) << model;
    }
    EXPECT_THROW(table.LoadFromAsset(ExportOf({{"index", {"1", "2"}}, {"ModelName", {"Tab", "Tab"}}})), TableError);
}

TEST(UISceneTable, OnlyListedScreensOfOneDepthReplaceEachOther)
{
    UISceneTable table;
    table.LoadFromAsset(
        ExportOf({{"index", {"1", "2", "3"}}, {"SceneType", {"Start", "MainScreen", "UserScreen"}}, {"Depth", {"0", "2", "2"}}}));
    EXPECT_TRUE(table.CheckUISceneDepth("MainScreen", "UserScreen"));
    EXPECT_TRUE(table.CheckUISceneDepth("LoginScreen", "0"));
    EXPECT_FALSE(table.CheckUISceneDepth("LoginScreen", "MainScreen"));
    EXPECT_FALSE(table.CheckUISceneDepth("ViewerScreen", "ViewerScreen"));
    EXPECT_FALSE(table.CheckUISceneDepth("LoginScreen", "WorkshopNovelListScreen"));
    EXPECT_THROW(table.LoadFromAsset(ExportOf({{"index", {"1", "2"}}, {"SceneType", {"Start", "LoginScreen"}}})), TableError);
}

TEST(UIForbiddenKeywordTable, FindsTheFirstKeywordInAnyCase)
{
    UIForbiddenKeywordTable table;
    table.LoadFromAsset(ExportOf({{"index", {"1", "2", "3", "4"}}, {"Keyword", {"", "Übel", "바보", "a.b("}}}));
    for (auto const& [word, expected] : std::map<std::string, std::string>{
             {"바보 ist üBELst", "Übel"}, {"\xFF왕바보야", "바보"}, {"A.B(c", "a.b("}, {"axb(", ""}, {"", ""}})
    {
        std::string found = "stale";
        EXPECT_EQ(table.IsForbiddenWord(word, &found), !expected.empty()) << word;
        EXPECT_EQ(found, expected);
    }
}

TEST(SuggestedTagTable, OffersTheTagsOfACategoryItsMainCategoryAndNone)
{
    SuggestedTagTable table;
    auto const text
        = ExportOf({{"index", {"1", "2", "3", "4", "5"}}, {"category", {"None", "Romance", "Romance_BL", "Romance_GL", "Fantasy"}}});
    table.LoadFromAsset(text);
    table.LoadFromAsset(text);

    auto const suiting = table.GetShuffledList(Category::Romance_BL);
    EXPECT_THAT(suiting, testing::UnorderedElementsAre(table[1], table[2], table[3]));
    EXPECT_THAT(table.GetShuffledList(Category::Romance_BL, 2), ElementsAre(suiting[0], suiting[1]));
    EXPECT_EQ(table.GetShuffledList(Category::None, 20).size(), 5u);
}

TEST(BackgroundTable, GivesColoursAndNames)
{
    BackgroundTable table;
    EXPECT_EQ(table.GetLocalKey(1, true), "");
    table.LoadFromAsset(ExportOf({{"index", {"1", "2"}}, {"localKey", {"first", "second"}}, {"type", {"COLOR", "IMAGE"}},
        {"color", {"#f00", "#00FF0080"}}, {"colorToActive", {"#12"}}}));

    EXPECT_EQ(table[1]->Color(), Color::FromRgb(0xFF0000));
    EXPECT_EQ(table[2]->Color(), std::nullopt);
    EXPECT_EQ(table.GetColor(2), Color::FromBytes(0, 255, 0, 128));
    EXPECT_EQ(table.GetColor(3), Color::White());
    EXPECT_EQ(table[1]->ColorToActive(), Color::White());
    EXPECT_EQ(table.GetLocalKey(2, true), "second");
    EXPECT_EQ(table.GetLocalKey(3, true), "first");
    EXPECT_EQ(table.GetLocalKey(3, false), "");
}

TEST(BackgroundTable, VariantsOfOneBackgroundSortTogether)
{
    std::vector ids{121, 202, 102, 1, 191, 111, 150, 101, 211, 100, 50, 112};
    std::ranges::sort(ids, BackgroundIndexComparer());
    EXPECT_THAT(ids, ElementsAre(1, 50, 100, 150, 101, 111, 121, 191, 102, 112, 211, 202));
}

TEST(EpisodeTextPrinterTable, NoPrinterOfAnotherTypeStandsIn)
{
    EpisodeTextPrinterTable table;
    table.LoadFromAsset(ExportOf({{"index", {"1", "101"}}, {"textPrinterType", {"Dialogue", "Narration"}}}));
    EXPECT_THAT(table.GetRowDataAll(EpisodeTextPrinterType::Narration), ElementsAre(table[101]));
    EXPECT_EQ(table.FirstOrDefault(EpisodeTextPrinterType::Narration), table[101]);
    EXPECT_FALSE(table.FirstOrDefault(EpisodeTextPrinterType::Narration, [](auto const& row) { return row.index == 1; }));
}

TEST(AnimationMotionTable, DropsRowsThatAreNotApplied)
{
    AnimationMotionTable table;
    table.LoadFromAsset(ExportOf({{"index", {"1", "2", "3"}}, {"isApplied", {"", "0", "1"}}, {"motionName", {"a", "b", "Ani_Run"}}}));
    EXPECT_THAT(table.KeyList(), ElementsAre(3));
    EXPECT_EQ(table.GetLocalKey(3), "ANINAME_ANI_RUN");
    EXPECT_EQ(table.GetLocalKey(1), std::nullopt);
}

TEST(SpinePartsTable, FindsWhatFitsAGender)
{
    using enum CharacterGenderType;
    SpinePartsTable table;
    table.LoadFromAsset(ExportOf({{"index", {"1", "2", "3", "6", "4", "5"}}, {"partsType", {"Bone", "Bone", "Top", "Top", "Top", "Top"}},
        {"bodyType", {"FBody", "MBody", "9", "CatBody", "MBody", "None"}}}));
    EXPECT_EQ(table.GetBoneRowData(Female), table[1]);
    EXPECT_EQ(table.GetBoneRowData(Male), table[2]);
    EXPECT_FALSE(table.GetBoneRowData(None));
    EXPECT_EQ(table.FirstOrDefault(Male, PartsType::Top), table[4]);
    EXPECT_EQ(table.FirstOrDefault(Female, PartsType::Top), table[5]);
    EXPECT_FALSE(table.FirstOrDefault(Female, PartsType::Hat));
}

TEST(SpineCustomPartsTable, TellsDefaultsFromPresets)
{
    SpineCustomPartsTable table;
    table.LoadFromAsset(ExportOf({{"index", {"1", "2", "3", "4", "5"}}, {"groupIndex", {"7", "7", "2", "7", "7"}},
        {"customType", {"Default", "Custom", "Custom", "Custom", "Custom"}}, {"genderType", {"Male", "Male", "Male", "Female", "Male"}},
        {"partsIdx", {"10", "20", "30", "40", "50"}}, {"partsType", {"Hair"}}}));
    EXPECT_THAT(table.GetDefaultPartIndexes(CharacterGenderType::Male), ElementsAre(FieldsAre(10, PartsType::Hair)));
    EXPECT_THAT(table.GetDefaultPartIndexes(CharacterGenderType::Female), ElementsAre());
    EXPECT_THAT(table.GetCustomPartIndices(7), ElementsAre(10));
    EXPECT_THAT(table.GetCustomPartIndices(CharacterGenderType::Male),
        ElementsAre(FieldsAre(7, ElementsAre(20, 50)), FieldsAre(2, ElementsAre(30))));
}

TEST(SpineHeadPartsPositionTable, HandsOnTheOffsetsOfEachLoad)
{
    std::vector<std::string> heard;
    SpineHeadPartsPositionTable table;
    table.LoadFromAsset(ExportOf({{"index", {"Round"}}, {"nose", {"-0.5"}}}));
    table.SetBonePositionReceiver(
        [&](auto const& head, auto const& bones) { heard.push_back(fmt::format("{} {} {}", head, bones.size(), bones.at("nose"))); });
    table.LoadFromAsset(ExportOf({{"index", {"Slim"}}}), CurrentVersion, true);
    EXPECT_THAT(heard, ElementsAre("Round 5 -0.5", "Round 5 -0.5", "Slim 5 0"));
}

TEST(PaletteTable, ColoursKeepTheirPositions)
{
    PaletteTable table;
    table.LoadFromAsset(ExportOf({{"index", {"1"}}, {"mainColorList", {"[FF0000, oops, 00FF00]"}}, {"shadowColorList", {"[000]"}}}));
    EXPECT_THAT(table[1]->MainColorList, ElementsAre(Color::FromRgb(0xFF0000), Color::White(), Color::FromRgb(0x00FF00)));
    EXPECT_THAT(table[1]->ShadowColorList, ElementsAre(Color::Black()));
}

TEST(PaletteColorFactor, ChangesAChannelByItsType)
{
    using enum PaletteColorFactor::FactorType;
    for (auto const& [type, plus, minus] :
        {std::tuple(Value, 1.f, .6f), {Ratio, 1.2f, .4f}, {FixedRatio, .2f, .2f}, {FixedValue, .4f, .4f}})
    {
        PaletteColorFactor const factor{.Type = type, .Value = 51, .Ratio = .5f, .FixedValue = 102, .FixedRatio = .25f};
        EXPECT_FLOAT_EQ(factor.GetValue(.8f, true), plus);
        EXPECT_FLOAT_EQ(factor.GetValue(.8f, false), minus);
    }
}
