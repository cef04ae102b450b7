#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/storage/Files.h"
#include "engine/workbook/Workbook.h"
#include "tools/programs/AppProgram.h"
#include "workshop/novels/sheets/EpisodeSheet.h"

namespace Plumvine::Workshop
{

using namespace Journeys;

namespace
{

// "own-novels 25" gives the signed-in author so many free novels without episodes, "습작 1" and on. The app sees them after a restart.
void AddOwnNovels(Journey& journey, Step& step)
{
    constexpr int firstId = 8000;
    auto& server = journey.ProgramAs<AppProgram>().Local().RunningServer();
    auto novel = server.Snapshot().at("novels").at("9");
    novel.update({{"userId", App::Get<Services::AccountService>()->Account()->UserId}, {"isOpen", false}});
    for (auto number = static_cast<int>(step.Number()); number > 0; --number)
    {
        novel.update({{"id", firstId + number}, {"title", fmt::format("습작 {}", number)}});
        server.Set(fmt::format("/novels/{}", firstId + number), novel);
    }
}

// "fill NAME "대사" "서윤" …" adds a row to the script of the workbook scratch/NAME, as its author would.
void FillWorkbook(Journey& journey, Step& step)
{
    auto const file = journey.ScratchFolder() / step.Text();
    std::vector<std::string> cells;
    while (!step.AtEnd())
        cells.push_back(step.Text());
    Workbook workbook(Files::Read(file));
    auto* const script = workbook.FindSheet(EpisodeSheet::SCRIPT_SHEET);
    if (!script || script->StoredRows().empty())
        throw std::runtime_error("the workbook has no script with a heading");
    script->SetRow(script->StoredRows().back() + 1, cells);
    Files::Write(file, workbook.Save());
}

RegisterCommand const ownNovels("own-novels", AddOwnNovels);
RegisterCommand const fill("fill", FillWorkbook);

}

}
