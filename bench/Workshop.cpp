/*
 * Measures reading an episode from a workbook, and three journeys through the novel pages:
 * choosing a cover, saving the template and typing in the form. The scripts of the journeys are
 * put together from shared pieces, and where "time-frames" stands in them decides which frames
 * count.
 */
#include "bench/TimedJourney.h"
#include "engine/storage/Resources.h"
#include "engine/workbook/Workbook.h"
#include "workshop/novels/sheets/EpisodeSheet.h"
#include "workshop/novels/sheets/ExcelSheetExporter.h"

namespace Plumvine::Workshop
{

namespace
{

// Must take under 100 ms.
void ImportWorkbook(benchmark::State& state)
{
    Workbook workbook(Resources::Read(ExcelSheetExporter::TEMPLATE_FILE));
    auto& script = *workbook.FindSheet(EpisodeSheet::SCRIPT_SHEET);
    // The background takes row 2 and the dialogue starts in row 3. An argument of 999 gives 998
    // lines of dialogue, 999 scripts in all, which is the number checked below.
    script.SetRow(2, {"배경", "서점"});
    for (auto line = 1; line < state.range(); ++line)
        script.SetRow(line + 2,
            {"대사", fmt::format("인물{}(별명)", line % 12), "미소", "말하기", fmt::format("비가 그친 뒤의 {}번째 말이에요.", line)});
    auto const file = workbook.Save();

    for ([[maybe_unused]] auto const iteration : state)
    {
        if (std::ssize(EpisodeSheet::ParseExcelSheet(file).EpisodeScripts) != state.range())
            state.SkipWithError("lines are missing");
    }
}

constexpr std::string_view openForm = R"(
    app as yunseul@example.com
    make-photo
    tap "작업실"
    tap m_rightButton
    tap "수정하기"
)";

// The braces take a command or nothing. CoverFromPhoto starts the timing there, after the list of
// covers has been dragged; TypeInNovelForm leaves them empty, since it times only the typing.
constexpr std::string_view choosePhoto = R"(
    tap m_coverButton
    drag CoverListScrollAdapter 0 1500
    {}
    tap "내 그림 올리기"
    pick scratch/photo.jpg
    tap ImageCropScreen "확인"
    tap "저장"
)";

// In this and the next, no frame may hold the main thread for more than 16 ms.
void CoverFromPhoto(benchmark::State& state)
{
    auto const* const save = "tap SideTextButtonWidget\nexpect WorkshopNovelListScreen\n";
    Bench::MeasureJourney(state, std::string(openForm) + fmt::format(choosePhoto, "time-frames") + save);
}

void ExportTemplate(benchmark::State& state)
{
    Bench::MeasureJourney(state, R"(
        app as yunseul@example.com
        tap "작업실"
        tap "비가 그친 뒤"
        tap CommonTopView NavigatorIconButtonWidget
        time-frames
        tap "템플릿 엑셀 파일 다운로드"
        pick scratch/template.xlsx
        expect "파일을 저장했습니다."
    )");
}

// The frames must cost the same with a photo as the cover as without.
void TypeInNovelForm(benchmark::State& state)
{
    auto script = std::string(openForm) + (state.range() != 0 ? fmt::format(choosePhoto, "") : "");
    // The timing starts with the field already tapped, so choosing the photo and opening the form
    // do not count.
    script += "tap m_synopsisContainer m_inputField\ntime-frames\n";
    for (auto key = 0; key < 200; ++key)
        script += "type \"비\"\n";
    Bench::MeasureJourney(state, script);
}

BENCHMARK(ImportWorkbook)->Arg(999)->Unit(benchmark::kMillisecond);
BENCHMARK(CoverFromPhoto)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(ExportTemplate)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(TypeInNovelForm)->ArgName("photo")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->Iterations(1);

}

}
