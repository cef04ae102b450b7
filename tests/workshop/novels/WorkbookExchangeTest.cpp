/*
 * Runs script workbooks through the importer and the exporter. An import parses the sheet, matches
 * its speakers with the cast of the novel on the test server, creates those that are missing and
 * returns the script lines. An export fills a template with the names and pictures of the app's
 * tables. One test joins both directions by importing the names that were just exported, and the
 * request log of the server shows what an import asked for.
 */
#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "core/App.h"
#include "engine/storage/Files.h"
#include "engine/workbook/Workbook.h"
#include "foundation/assets/IAssetMgr.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BackgroundTable.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Workbooks.h"
#include "tests/foundation/support/TableExport.h"
#include "tests/screens/support/SignedInFixture.h"
#include "workshop/novels/sheets/ExcelSheetExporter.h"
#include "workshop/novels/sheets/ExcelSheetImporter.h"

namespace Plumvine::Workshop
{

using namespace Plumvine::Testing;
using Lines = std::vector<IEpisodeScriptModel>;

namespace
{

class WorkbookExchange : public SignedInFixture
{
protected:
    WorkbookExchange() { SignIn(Sample::yunseul); }

    auto Import(Bytes file) { return Await(m_importer->Import(Sample::rainNovel, std::move(file), {})); }
    auto Import(std::string const& sample) { return Import(Files::Read(Paths::Project() / "tests/files/workbooks" / sample)); }

    // Gives 0 for a character that is not in the cast. The nickname has to match too, so "민재"
    // without one and "민재" called "기사님" are two characters.
    int64_t IdOf(std::string_view name, std::string_view nickname = {})
    {
        auto const cast = Await(m_characters->FetchCharacters(Sample::rainNovel)).Value();
        auto const found = std::ranges::find_if(cast, [&](auto const& each) { return each->Name == name && each->Nickname == nickname; });
        return found == cast.end() ? 0 : (*found)->Id;
    }

    // Taking the requests empties the log, so the count covers what came in since the log was last
    // taken.
    long CreatedCharacters() { return std::ranges::count(m_server.TakeRequests(), "POST /workshop/character"); }

    auto Export(BackgroundTable const& backgrounds, std::optional<Bytes> const& file)
    {
        auto const exporter = Make<ExcelSheetExporter>(
            backgrounds, m_tables.AnimationFacialTable(), m_tables.AnimationMotionTable(), [&](auto) { return file; },
            [](auto const& key) { return key; }, [](auto const&...) { return Task<std::optional<Bitmap>>::Completed(); });
        return Await(exporter->Export());
    }

    AppTableMgr const& m_tables = *App::Get<AppTableMgr>();
    Ref<AssetManagement::IAssetMgr> m_assets = App::Get<AssetManagement::IAssetMgr>();
    Ref<Services::CharacterService> m_characters = App::Get<Services::CharacterService>();
    Owned<ExcelSheetImporter> m_importer = Make<ExcelSheetImporter>(m_assets, App::Get<Services::CharacterPartService>(), m_characters);
};

// 101 is the facial and motion a line gets when its cell names none.
CharacterScriptModel Says(int64_t order, int64_t character, CharacterPosition place, std::string text, int facial = 101, int motion = 101)
{
    return {.OrderId = order, .CharacterId = character, .Position = place, .MotionId = motion, .FacialId = facial, .Text = std::move(text)};
}

}

TEST_F(WorkbookExchange, ImportsAFilledTemplate)
{
    using enum CharacterPosition;
    EXPECT_EQ(Import("filled-template.xlsx").Value().Items(),
        (Lines{
            BackgroundScriptModel{.BackgroundId = 101},
            NarrationScriptModel{.OrderId = 1, .Text = "장마가 끝난 첫 토요일이었다."},
            Says(2, 101, RightMost, "우산 돌려주러 왔어요.", 102, 103),
            Says(3, 102, LeftMost, "삼 년 만에요?", 107, 106),
            Says(4, 101, RightMost, "연체료는 커피로 낼게요.", 108, 101),
            Says(5, 103, Center, "그럼 저는 케이크요!", 103, 107),
            BackgroundScriptModel{.OrderId = 6, .BackgroundId = 104},
            Says(7, 102, RightMost, "오늘은 제가 살게요.\n다음에 또 빌려 가요.", 114, 102),
            NarrationScriptModel{.OrderId = 8, .Text = "창밖은 오랜만에 맑았다."},
        }));
    EXPECT_EQ(CreatedCharacters(), 0);
}

TEST_F(WorkbookExchange, CreatesMissingCharactersOnce)
{
    using enum CharacterPosition;
    auto const lines = Import("new-characters.xlsx").Value().Items();
    // 101 is already in the cast. The four others are new, and "민재" counts twice because of the
    // nickname.
    EXPECT_EQ(CreatedCharacters(), 4);
    // The fourth speaker, "보리", begins the round of places again on the right. "민재" with a
    // nickname does not take the next place but shares that of plain "민재".
    EXPECT_EQ(lines,
        (Lines{
            BackgroundScriptModel(),
            Says(1, IdOf("민재"), RightMost, "택배 왔습니다."),
            Says(2, 101, LeftMost, "시킨 게 없는데요?"),
            Says(3, IdOf("김 사장", "집주인"), Center, "그거 내 거야, 내 거."),
            Says(4, IdOf("보리"), RightMost, "멍!"),
            Says(5, IdOf("민재", "기사님"), RightMost, "서명은 여기에 해 주세요."),
            NarrationScriptModel{.OrderId = 6, .Text = "상자에서는 귤 냄새가 났다."},
        }));
    // The characters created above are now found in the cast, so the same file yields the same ids
    // and creates nothing.
    EXPECT_EQ(Import("new-characters.xlsx").Value().Items(), lines);
    EXPECT_EQ(CreatedCharacters(), 0);
}

TEST_F(WorkbookExchange, AWrongSheetCreatesNothingAndTheServerTellsItsOwnFailures)
{
    EXPECT_EQ(Import("missing-speaker.xlsx").Error(), "WORKSHOP_SHEET_ERROR_SPEAKER_BLANK");
    // Parsing comes before any request, so a wrong sheet does not even fetch the cast.
    EXPECT_THAT(m_server.TakeRequests(), testing::IsEmpty());

    m_server.FailNext("POST /workshop/character");
    EXPECT_EQ(Import("new-characters.xlsx").Error(), "");
    // Four characters are missing, but the import stops at the first one that cannot be created.
    EXPECT_EQ(CreatedCharacters(), 1);
}

TEST_F(WorkbookExchange, EveryExportedNameImportsAsItsId)
{
    auto const exporter = Make<ExcelSheetExporterImpl>(
        m_assets, m_tables.BackgroundTable(), m_tables.AnimationFacialTable(), m_tables.AnimationMotionTable());
    Workbook workbook(Await(exporter->Export()).Value());
    // Names stand in the second column, and rows count from 1.
    auto const nameAt = [&](std::string_view sheet, int row) { return workbook.FindSheet(sheet)->GetStringCellValue(row, 2); };
    auto const backgrounds = m_tables.BackgroundTable().KeyList();
    auto const facials = m_tables.AnimationFacialTable().KeyList();
    auto const motions = m_tables.AnimationMotionTable().KeyList();
    auto& script = *workbook.FindSheet("Script");
    for (auto row = 1; row <= std::ssize(backgrounds); ++row)
    {
        script.SetRow(2 * row, {"배경", nameAt("Background", row)});
        script.SetRow(2 * row + 1, {"대사", "서윤", nameAt("Facial", row), nameAt("Motion", row), "안녕"});
    }

    auto const lines = Import(workbook.Save()).Value();
    ASSERT_EQ(lines.size(), 2 * backgrounds.size());
    for (size_t index = 0; index < backgrounds.size(); ++index)
    {
        EXPECT_EQ(lines[2 * index].As<BackgroundScriptModel>()->BackgroundId, backgrounds[index]);
        // Where there are fewer facials or motions than backgrounds, the name read is blank and
        // the line falls back to 101.
        EXPECT_EQ(lines[2 * index + 1].As<CharacterScriptModel>()->FacialId, index < facials.size() ? facials[index] : 101);
        EXPECT_EQ(lines[2 * index + 1].As<CharacterScriptModel>()->MotionId, index < motions.size() ? motions[index] : 101);
    }
}

TEST_F(WorkbookExchange, ExportTellsWhatIsMissing)
{
    using enum ExcelSheetExportError;
    LogCapture const log;
    BackgroundTable plain;
    // No row names a texture, so this table can be exported although the loader delivers none. The
    // first row has a colour that cannot be read.
    plain.LoadFromAsset(ExportOf({{"index", {"1", "2", "3"}}, {"type", {"COLOR", "IMAGE", "NONE"}}, {"color", {"no colour", "", ""}}}));
    auto const whole = WorkbookOf({{"Background", ""}, {"Facial", ""}, {"Motion", ""}});

    EXPECT_EQ(Export(plain, std::nullopt).Error(), TemplateLoadFailed);
    EXPECT_EQ(Export(plain, ToBytes("a,b")).Error(), InvalidTemplate);
    // The sheets are looked for in the order Background, Facial, Motion. Each case adds the one
    // that was missing before, so that the next is reported.
    EXPECT_EQ(Export(plain, WorkbookOf({{"Facial", ""}})).Error(), BackgroundSheetNotFound);
    EXPECT_EQ(Export(plain, WorkbookOf({{"Background", ""}})).Error(), FacialSheetNotFound);
    EXPECT_EQ(Export(plain, WorkbookOf({{"Background", ""}, {"Facial", ""}})).Error(), MotionSheetNotFound);
    // The template is complete here, and the failure comes from the textures that the real table
    // names.
    EXPECT_EQ(Export(m_tables.BackgroundTable(), whole).Error(), BackgroundTextureLoadFailed);

    ZipArchive archive(Export(plain, whole).Value(), Workbook::sizeLimit);
    auto const picture = Bitmap::Decode(archive.Read("xl/media/image1.jpeg").value_or(Bytes()));
    // The unreadable colour becomes black. The other two rows get no picture, so there is no
    // second file.
    EXPECT_EQ(picture, Bitmap({157, 100}, Color::Black()));
    EXPECT_FALSE(archive.Has("xl/media/image2.jpeg"));
}

}
