/*
 * Loads an episode for the editor and changes its lines on the server. Rewrite fetches the stored
 * lines, lets the caller edit a copy, for which Append and Resize serve, and sends what
 * ScriptChanges makes of the two.
 */
#include "tools/programs/editor/SampleScripts.h"

#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "workshop/editor/script/ScriptChanges.h"
#include "workshop/editor/script/ScriptEditorOpening.h"

namespace Plumvine::Workshop::SampleScripts
{

using Services::WorkshopService;

Task<WorkShopEpisodeScriptEditorViewParameter> LoadParameter(int64_t episodeId)
{
    auto parameter = (co_await LoadScriptEditorParameter({}, episodeId, {})).value();
    parameter.NovelTitle = (co_await App::Get<WorkshopService>()->GetNovel(parameter.Episode.NovelId, false)).Value()->Title;
    co_return parameter;
}

Task<> Rewrite(int64_t episodeId, std::function<void(std::vector<IEpisodeScriptModel>&)> change)
{
    auto const workshop = App::Get<WorkshopService>();
    auto const stored = (co_await workshop->GetScripts(episodeId)).Value();
    SavedScripts saved;
    for (auto const& entry : stored.Scripts)
        saved.Lines.push_back(entry.Script.value());
    auto lines = saved.Lines;
    change(lines);
    if (!(co_await workshop->SaveScripts(episodeId, stored.CursorPosition, ScriptChanges(saved, lines))).IsOk())
        throw std::runtime_error("the server refuses the lines");
}

void Append(std::vector<IEpisodeScriptModel>& lines, IEpisodeScriptModel const& line)
{
    // The highest order id counts, not the last line's: 1, 7, 3 gives 8. The list must not be
    // empty, as there is then no highest to read.
    lines.push_back(
        EpisodeScriptUtility::With(line, -1, std::ranges::max_element(lines, {}, &IEpisodeScriptModel::OrderId)->OrderId() + 1));
}

void Resize(std::vector<IEpisodeScriptModel>& lines, size_t count)
{
    // Appended copies can be repeated in turn: a, b brought to five lines gives a, b, a, b, a.
    for (size_t repeated = 0; lines.size() < count; ++repeated)
        Append(lines, lines[repeated]);
    lines.resize(count);
}

}
