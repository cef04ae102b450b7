#include "tests/foundation/support/ShippedData.h"

#include "engine/storage/Files.h"
#include "engine/storage/Paths.h"
#include "foundation/enums/CategoryExtension.h"
#include "foundation/enums/ErrorCode.h"
#include "foundation/enums/NavigationTabTypeExtensions.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "foundation/tables/CharacterAnimationTable.h"
#include "foundation/tables/CoverImageTable.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "foundation/tables/IllustrationTable.h"
#include "foundation/tables/PaletteTable.h"
#include "foundation/tables/SafeAreaTable.h"
#include "foundation/tables/ShopItemTable.h"
#include "foundation/tables/SpineCustomPartsTable.h"
#include "foundation/tables/SpineHeadPartsPositionTable.h"
#include "foundation/tables/SpinePartsTable.h"
#include "foundation/tables/SuggestedTagTable.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "foundation/tables/UISceneTable.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

#include <set>

using namespace Plumvine;
using Plumvine::Testing::LoadShippedData;

namespace
{

// The loader passes over a column that names no field, so a misspelt one would go unnoticed.
template<class KeyT, class Row>
void ExpectWholeExport(TableBase<KeyT, Row> const& table, Path const& file)
{
    std::set<std::string> fields;
    ForEachMember<Row>([&](std::string_view name, auto) { fields.emplace(name); });
    auto const sheet = *GoogleSheetResponse::Parse(Files::ReadText(file))->jsonObject;
    for (auto const& column : sheet)
        EXPECT_TRUE(fields.contains(column.Name())) << file << " has the unknown column " << column.Name();
    EXPECT_EQ(table.GetCount(), std::ssize(sheet.front().Cells)) << file;
}

}

TEST(ShippedData, EveryRowAndColumnIsLoaded)
{
    Trellis::Testing::LogCapture const log;
    auto const tables = LoadShippedData().Tables;
    EXPECT_THAT(log.Lines(), testing::IsEmpty());

    auto const content = [](std::string const& name) { return Paths::Content() / "Tables/current" / (name + ".json"); };
    ExpectWholeExport(tables->SafeAreaTable(), Paths::Resources() / "Tables/TB_SafeArea.json");
    ExpectWholeExport(tables->UISceneTable(), Paths::Resources() / "Tables/TB_UIScene.json");
    ExpectWholeExport(tables->BackgroundTable(), content("TB_Background"));
    ExpectWholeExport(tables->SpinePartsTable(), content("TB_SpineParts"));
    ExpectWholeExport(tables->SpineCustomPartsTable(), content("TB_SpineCustomParts"));
    ExpectWholeExport(tables->SpineHeadPartsPositionTable(), content("TB_SpineHeadPartsPosition"));
    ExpectWholeExport(tables->PaletteTable(), content("TB_Palette"));
    ExpectWholeExport(tables->CharacterAnimationTable(), content("TB_CharacterAnimation"));
    ExpectWholeExport(tables->AnimationFacialTable(), content("TB_AnimationFacial"));
    ExpectWholeExport(tables->AnimationMotionTable(), content("TB_AnimationMotion"));
    ExpectWholeExport(tables->SuggestedTagTable(), content("TB_SuggestedTag"));
    ExpectWholeExport(tables->BGMTable(), content("TB_BGM"));
    ExpectWholeExport(tables->BGEffectTable(), content("TB_BGEffect"));
    ExpectWholeExport(tables->CoverImageTable(), content("TB_CoverImage"));
    ExpectWholeExport(tables->TextPrinterTable(), content("TB_EpisodeTextPrinter"));
    ExpectWholeExport(tables->ForbiddenKeywordTable(), content("TB_ForbiddenWord"));
    ExpectWholeExport(tables->IllustrationTable(), content("TB_Illustration"));
    ExpectWholeExport(tables->EpisodeTitleTable(), content("TB_EpisodeTitle"));
    ExpectWholeExport(tables->ShopItemTable(), content("TB_ShopItem"));
}

TEST(ShippedData, RowsThatCodeOrOtherRowsNameExist)
{
    auto const tables = LoadShippedData().Tables;
    EXPECT_TRUE(tables->BackgroundTable()[BackgroundTable::DEFAULT_BACKGROUND_ID]);
    EXPECT_TRUE(tables->EpisodeTitleTable()[EpisodeTitleTable::DEFAULT_INDEX]);
    EXPECT_TRUE(tables->AnimationFacialTable()[AnimationFacialTable::DEFAULT_FACIAL_ID]);
    EXPECT_TRUE(tables->AnimationMotionTable()[AnimationMotionTable::DEFAULT_MOTION_ID]);
    auto const& printers = tables->TextPrinterTable();
    EXPECT_THAT(printers.GetRowDataAll(EpisodeTextPrinterType::Dialogue), testing::Contains(printers[printers.DEFAULT_DIALOGUE_INDEX]));
    EXPECT_THAT(printers.GetRowDataAll(EpisodeTextPrinterType::Narration), testing::Contains(printers[printers.DEFAULT_NARRATION_INDEX]));

    auto const& parts = tables->SpinePartsTable();
    for (auto const gender : {CharacterGenderType::Female, CharacterGenderType::Male})
    {
        auto const rig = parts.GetBoneRowData(gender);
        EXPECT_TRUE(rig && rig->partsType == PartsType::Bone && rig->Fits(gender));
        EXPECT_FALSE(tables->SpineCustomPartsTable().GetDefaultPartIndexes(gender).empty());
    }
    for (auto const& row : tables->SpineCustomPartsTable().GetRowDataAll())
    {
        auto const part = parts[row->partsIdx];
        EXPECT_TRUE(part && part->partsType == row->partsType && part->Fits(row->genderType)) << "part set row " << row->index;
    }
    for (auto const& part : parts.GetRowDataAll())
    {
        EXPECT_TRUE(part->dyeingVariantPaletteIdx == 0 || tables->PaletteTable().HasIndex(part->dyeingVariantPaletteIdx)) << part->name;
        EXPECT_TRUE(part->partsType != PartsType::Head || tables->SpineHeadPartsPositionTable().HasIndex(part->name)) << part->name;
    }
    for (auto const& palette : tables->PaletteTable().GetRowDataAll())
        EXPECT_EQ(palette->MainColorList.size(), palette->ShadowColorList.size()) << "palette " << palette->index;
}

TEST(ShippedData, KeysThatAreFormedFromRowsAndNamesHaveTexts)
{
    auto const [tables, texts] = LoadShippedData();
    std::vector<std::string> keys;
    auto const addLocalKeys = [&](auto const& rows)
    {
        for (auto const& row : rows)
            keys.push_back(row->localKey);
    };
    auto const addFormedKeys = [&](auto const& table)
    {
        for (auto const index : table.KeyList())
            keys.push_back(table.GetLocalKey(index).value());
    };
    addLocalKeys(tables->BackgroundTable().GetRowDataAll());
    addLocalKeys(tables->BGMTable().GetRowDataAll());
    addLocalKeys(tables->BGEffectTable().GetRowDataAll());
    addLocalKeys(tables->SpinePartsTable().Where([](auto const& part) { return part.partsType != PartsType::Bone; }));
    addFormedKeys(tables->TextPrinterTable());
    addFormedKeys(tables->AnimationFacialTable());
    addFormedKeys(tables->AnimationMotionTable());
    for (auto const& item : tables->ShopItemTable().GetRowDataAll())
        keys.insert(keys.end(), {item->GetNameLocalKey(), item->GetDescLocalKey()});
    for (auto const category : EnumValues<Category>())
        keys.push_back(CategoryExtension::LocalKey(category));
    for (auto const tab : EnumValues<NavigationTabType>())
        keys.push_back(GetLocalKey(tab));
    for (auto const code : EnumValues<ErrorCode>())
    {
        if (code != ErrorCode::OK)
            keys.push_back("SERVER_ERROR_" + ToString(code));
    }

    for (auto const& key : keys)
        EXPECT_TRUE(texts->Table().HasIndex(key)) << key;
}
