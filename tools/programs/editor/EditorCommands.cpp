#include "engine/storage/Files.h"
#include "engine/storage/Paths.h"
#include "tools/journey/Journey.h"
#include "tools/programs/editor/SampleScripts.h"
#include "tools/programs/editor/ScriptOnView.h"
#include "workshop/editor/script/ScriptDocument.h"
#include "workshop/editor/script/ScriptStore.h"
#include "workshop/editor/script/WorkShopEpisodeScriptPresenter.h"

#include <filesystem>
#include <fmt/format.h>

// The commands for the script editor.
namespace Plumvine::Workshop
{

using namespace Journeys;

namespace
{

// "editor ID" opens an episode of the signed-in author, with its draft if there is one.
void OpenEditor(Journey& journey, Step& step)
{
    OpenInEditor(journey, static_cast<int64_t>(step.Number()));
}

// "script ID lines 20" and "script ID adds "text"" change an episode on the server, as another device would.
void ChangeScript(Journey& journey, Step& step)
{
    auto const episodeId = static_cast<int64_t>(step.Number());
    std::function<void(std::vector<IEpisodeScriptModel>&)> change;
    if (step.Accept("lines"))
        change = [count = static_cast<size_t>(step.Number())](auto& lines) { SampleScripts::Resize(lines, count); };
    else if (step.Accept("adds"))
        change = [line = NarrationScriptModel{.Text = step.Text()}](auto& lines) { SampleScripts::Append(lines, line); };
    else
        throw std::runtime_error("a script knows lines and adds");
    auto rewriting = SampleScripts::Rewrite(episodeId, std::move(change));
    journey.WaitUntil([&] { return rewriting.IsDone(); }, "the server does not answer");
    rewriting.Take();
}

std::string Describe(IEpisodeScriptModel const& item)
{
    if (auto const dialogue = item.AsDialogue())
        return dialogue->Text;
    if (IsCursor(item))
        return "cursor";
    return item.As<BackgroundScriptModel>() ? "background" : item.As<IllustrationScriptModel>() ? "illustration" : "unknown";
}

WorkShopEpisodeScriptPresenter& PresenterOnView(Journey& journey)
{
    journey.Settle();
    auto const presenter = FindScriptOnView();
    if (!presenter)
        throw std::runtime_error("the editor is not on view");
    return *presenter;
}

std::vector<IEpisodeScriptModel> const& ItemsOnView(Journey& journey)
{
    return PresenterOnView(journey).Document().Items();
}

// "rows background "text" cursor" expects the open editor to hold exactly these rows, whether they are in view or not.
void ExpectRows(Journey& journey, Step& step)
{
    std::vector<std::string> expected;
    while (!step.AtEnd())
        expected.push_back(step.Text());
    std::vector<std::string> rows;
    std::ranges::transform(ItemsOnView(journey), std::back_inserter(rows), Describe);
    if (rows != expected)
        throw std::runtime_error(fmt::format("the rows are: {}", fmt::join(rows, " | ")));
}

// "lines remember" and "lines unchanged" compare the rows with all their settings, also across a save and a restart.
void CompareLines(Journey& journey, Step& step)
{
    auto items = ItemsOnView(journey);
    for (auto& item : items)
        item = EpisodeScriptUtility::With(item, -1);
    auto const lines = ToText(ToJson(items));
    auto const file = journey.ScratchFolder() / "lines.json";
    if (step.Accept("remember"))
        Files::Write(file, AsBytes(lines));
    else if (!step.Accept("unchanged"))
        throw std::runtime_error("the lines know remember and unchanged");
    else if (AsText(Files::Read(file)) != lines)
        throw std::runtime_error("the lines have become " + lines);
}

// "draft blocked" and "draft free": the open episode's draft cannot be written, as on a full disk, and it can again.
void BlockDraft(Journey& journey, Step& step)
{
    auto const inTheWay = Paths::Data() / (PresenterOnView(journey).Store().Filename() + ".dat.new");
    if (step.Accept("blocked"))
        std::filesystem::create_directories(inTheWay / "full");
    else if (step.Accept("free"))
        std::filesystem::remove_all(inTheWay);
    else
        throw std::runtime_error("a draft knows blocked and free");
}

RegisterCommand const editor("editor", OpenEditor);
RegisterCommand const script("script", ChangeScript);
RegisterCommand const rows("rows", ExpectRows);
RegisterCommand const lines("lines", CompareLines);
RegisterCommand const draft("draft", BlockDraft);

}

}
