/*
 * Tests how character parts are looked up, coloured, completed and drawn at random. The
 * CharacterParts fixture builds the dyeing service and the part service on three empty tables,
 * which Load fills with a few rows, some of them naming parts that do not exist. RandomOutfits
 * uses the shipped tables instead and checks the rules of a whole outfit over a hundred draws.
 * Empty entries in a list of parts appear as 0 in the expected indices.
 */
#include "app/services/CharacterPartService.h"
#include "engine/base/Random.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/foundation/support/ShippedData.h"
#include "tests/foundation/support/TableExport.h"

#include <gmock/gmock.h>
#include <set>

namespace Plumvine::Services
{

namespace
{

using testing::ElementsAre;
using Testing::ExportOf;
using Trellis::Testing::LogCapture;
using enum CharacterGenderType;

// 0 stands for an empty entry.
std::vector<int> IndicesOf(auto const& parts)
{
    return ToVector(parts | std::views::transform([](auto const& part) { return part ? part->Index() : 0; }));
}

class CharacterParts : public testing::Test
{
protected:
    void Load()
    {
        // Each line is a column, so a row is read downwards. The DEFAULT row has three main
        // colours but two shadows and yields two colours, as a colour needs both.
        m_palettes.LoadFromAsset(ExportOf({
            {"index", {"1", "2", "3", "4"}},
            {"partsType", {"Hair", "None", "Body", "None"}},
            {"paletteType", {"PARTS", "DEFAULT", "PARTS", "VARIANT"}},
            {"mainColorList", {"[111111]", "[FF0000,00FF00,0000FF]", "[FFEEDD]", "[ABCDEF]"}},
            {"shadowColorList", {"[111111]", "[800000,008000]", "[DDCCBB]", "[123456]"}},
        }));
        // The indices are out of order on purpose, to show that lists come back sorted. Part 12
        // names the VARIANT palette 4, whereas part 11 names palette 3, which belongs to the body.
        m_parts.LoadFromAsset(ExportOf({
            {"index", {"11", "12", "10", "20", "30", "40"}},
            {"partsType", {"Hair", "Hair", "Hair", "Head", "Top", "Onepiece"}},
            {"bodyType", {"MBody", "None", "FBody", "None", "None", "FBody"}},
            {"dyeingVariantPaletteIdx", {"3", "4", "0", "0", "0", "0"}},
        }));
        // Parts 99 and 98 are not in the parts table, and no row is for Female, so her outfit has
        // no defaults to rely on.
        m_outfits.LoadFromAsset(ExportOf({
            {"index", {"1", "2", "3", "4", "5"}},
            {"groupIndex", {"0", "0", "1", "1", "2"}},
            {"customType", {"Default", "Default", "Custom", "Custom", "Custom"}},
            {"genderType", {"Male", "Male", "Male", "Male", "Male"}},
            {"partsIdx", {"20", "99", "12", "98", "30"}},
            {"partsType", {"Head", "Hair", "Hair", "Top", "Top"}},
        }));
    }

    PaletteTable m_palettes;
    SpinePartsTable m_parts;
    SpineCustomPartsTable m_outfits;
    // The services are made while the tables are still empty and must see the rows that Load adds
    // later. They also have to be declared below the tables they use.
    Owned<DyeingService> m_dyeing = Make<DyeingService>(m_palettes);
    Owned<CharacterPartService> m_service = Make<CharacterPartService>(m_parts, m_outfits, m_dyeing);
};

TEST_F(CharacterParts, AreListedByGenderOnceTheTablesAreLoaded)
{
    // Asking too early gives empty answers, and these must not be remembered: several of the same
    // questions are answered properly after Load.
    EXPECT_TRUE(m_service->GetParts().empty());
    EXPECT_TRUE(m_service->GetDefaultParts(Male).empty());
    EXPECT_TRUE(m_service->GetPresetPartsList(Male).empty());
    EXPECT_TRUE(m_service->GetRandomParts(Male).empty());
    EXPECT_TRUE(m_dyeing->GetPalette(PartsType::Hair, 0).Colors.empty());
    Load();

    // Part 12 has the body type None and fits both genders, so it appears in either list. The
    // gender None, in contrast, matches no part at all.
    EXPECT_THAT(IndicesOf(m_service->GetParts(PartsType::Hair)), ElementsAre(10, 11, 12));
    EXPECT_THAT(IndicesOf(m_service->GetParts(Male, PartsType::Hair)), ElementsAre(11, 12));
    EXPECT_THAT(IndicesOf(m_service->GetParts(Female, PartsType::Hair)), ElementsAre(10, 12));
    EXPECT_TRUE(m_service->GetParts(None, PartsType::Hair).empty());
    EXPECT_FALSE(m_service->GetDefaultParts(Male).empty());
    EXPECT_FALSE(m_service->GetPresetPartsList(Male).empty());
    EXPECT_FALSE(m_dyeing->GetPalette(PartsType::Hair, 0).Colors.empty());
}

TEST_F(CharacterParts, TakeTheirColoursFromThePalettes)
{
    Load();
    struct Case
    {
        CharacterPartService::Part Part;
        std::string Main;
        int Index;
        int Colors;
        int DefaultIndex;
    };
    // Part 12 gets the two default colours and its variant ABCDEF as a third, so it has 3 colours
    // with index 2 as the default; asking for index 5 falls back on that. Part 10 with index 1 and
    // a colour that lacks a shadow keeps index 1. A full pair found in the palette wins over the
    // index given, while 00FF00 with the unknown shadow 001000 is added as a third colour at index
    // 2. With a pair given, the default index is -1.
    for (auto const& each : std::vector<Case>{
             {m_service->GetPart(10), "FF0000", 0, 2, 0}, // The DEFAULT row comes after the hair's own.
             {m_service->GetPart(20), "FFEEDD", 0, 1, 0},
             {m_service->GetPart(12), "ABCDEF", 2, 3, 2},
             {m_service->GetPart(11), "FF0000", 0, 2, 0}, // The row that it names is no variant.
             {m_service->GetPart(12, 1), "00FF00", 1, 3, 2},
             {m_service->GetPart(12, 5), "ABCDEF", 2, 3, 2},
             {m_service->GetPart(10, 1, "123456FF", ""), "00FF00", 1, 2, 0},
             {m_service->GetPart(10, 0, "00FF00FF", "008000FF"), "00FF00", 1, 2, -1},
             {m_service->GetPart(10, 0, DyeingColorSource::Create("00FF00", "001000")), "00FF00", 2, 3, -1},
         })
    {
        auto const& palette = each.Part->DyeingPalette();
        auto const& color = each.Part->DyeingColor();
        EXPECT_EQ(std::tuple(color.Source.Main.ToHexRgb(), color.Index, palette.Colors.Count(), palette.DefaultColorIndex),
            std::tuple(each.Main, each.Index, each.Colors, each.DefaultIndex));
    }
    // An unknown index gives an empty part, even when colours are passed with it.
    EXPECT_FALSE(m_service->GetPart(99, 0, "FFFFFF", "FFFFFF"));
}

TEST_F(CharacterParts, ThatOutfitsNameInVainAreReplacedOrLeftOut)
{
    Load();
    LogCapture const log;
    // The outfit names hair 99, which does not exist, so 11, the first hair that fits a male,
    // takes its place.
    EXPECT_THAT(IndicesOf(m_service->GetDefaultParts(Male)), ElementsAre(20, 11));
    EXPECT_EQ(m_service->GetDefaultPartIndex(Male, PartsType::Hair), 11);
    EXPECT_EQ(m_service->GetDefaultPartIndex(Male, PartsType::Top), -1);
    EXPECT_TRUE(m_service->IsDefaultPart(Male, 20));
    EXPECT_FALSE(m_service->IsDefaultPart(Male, 12));

    auto const presets = m_service->GetPresetPartsList(Male);
    // Presets are treated differently from defaults: the missing part 98 is left out rather than
    // replaced.
    EXPECT_THAT(IndicesOf(presets.at(1)), ElementsAre(12));
    EXPECT_THAT(IndicesOf(presets.at(2)), ElementsAre(30));
    // One line for each missing part, although the default outfit was consulted several times.
    EXPECT_THAT(log.Lines(),
        ElementsAre("TB_SpinePartsTable(99, Hair current) 레코드를 찾을 수 없습니다.",
            "TB_SpinePartsTable(98, current) 레코드를 찾을 수 없습니다."));
}

TEST_F(CharacterParts, CompleteAStoredCharacter)
{
    Load();
    LogCapture const log;
    // With nothing stored, the nine places are filled where the tables offer a part and left empty
    // elsewhere.
    EXPECT_THAT(IndicesOf(m_service->GetDataCheckedPartList(Female, {})), ElementsAre(20, 0, 0, 0, 0, 12, 0, 30, 0));
    EXPECT_EQ(log.Lines().front(), "TB_SpinePartsTable(Female, Eyebrow current) 대체할 TableRowData가 없습니다.");
    // Stored parts come first, in their own order. The onepiece 40 stands for both top and bottom,
    // so there are eight entries instead of nine.
    EXPECT_THAT(IndicesOf(m_service->GetDataCheckedPartList(Female, {m_service->GetPart(40), m_service->GetPart(12)})),
        ElementsAre(40, 12, 20, 0, 0, 0, 0, 0));
}

TEST(RandomOutfits, AreWholeAndOfOneSkin)
{
    auto const tables = Testing::LoadShippedData().Tables;
    auto const dyeing = Make<DyeingService>(tables->PaletteTable());
    auto const service = Make<CharacterPartService>(tables->SpinePartsTable(), tables->SpineCustomPartsTable(), dyeing);
    // A fixed seed makes the draws repeatable, so a failure can be reproduced.
    Random::Seed(1);
    std::set<std::vector<int>> outfits;
    auto onepieces = 0;
    for (int round = 0; round < 100; ++round)
    {
        auto const gender = round % 2 ? Male : Female;
        auto const outfit = service->GetRandomParts(gender);
        std::map<PartsType, CharacterPartService::Part> worn;
        for (auto const& part : outfit)
        {
            // The emplace fails if the type is worn already, so this allows one part per type.
            EXPECT_TRUE(worn.emplace(part->Type(), part).second);
            EXPECT_TRUE(tables->SpinePartsTable()[part->Index()]->Fits(gender));
        }
        // The completion adds an entry for each type that is lacking; an unchanged size means that
        // the outfit was whole.
        EXPECT_EQ(service->GetDataCheckedPartList(gender, outfit).size(), outfit.size());
        EXPECT_EQ(worn.at(PartsType::Head)->DyeingColor(), worn.at(PartsType::Body)->DyeingColor());
        // Comparing two bools for inequality is an exclusive or: either a onepiece, or a top or
        // bottom, but not both and not neither.
        EXPECT_NE(worn.contains(PartsType::Onepiece), worn.contains(PartsType::Top) || worn.contains(PartsType::Bottom));
        EXPECT_LE(std::ranges::count_if(outfit, [&](auto const& part) { return !service->IsDefaultPart(gender, part->Index()); }), 8);
        onepieces += worn.contains(PartsType::Onepiece);
        outfits.insert(IndicesOf(outfit));
    }
    // Makes sure that the rounds included onepieces, so that the check above has seen both sides.
    EXPECT_GT(onepieces, 0);
    EXPECT_GT(outfits.size(), 50);
}

}

}
