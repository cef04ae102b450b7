/*
 * Runs three checks over a list of changes, on their ids, their states and the end of the chain,
 * and logs the joined findings. A check returns an empty text when it finds nothing, and the
 * warning is logged even then. Each entry must have a line, since the checks dereference it.
 */
#include "workshop/editor/script/ScriptCheckForDebug.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <map>
#include <set>

namespace Plumvine::Workshop
{

namespace
{

using Changes = std::span<ManagedEpisodeScriptModel const>;
using enum EpisodeScriptState;

std::string IdsOf(IEpisodeScriptModel const& line)
{
    return fmt::format("scriptId: {} orderId: {}\n", line.ScriptId(), line.OrderId());
}

std::string CheckIds(Changes changes)
{
    std::string report;
    std::set<int64_t> orderIds;
    std::set<int64_t> scriptIds;
    for (auto const& [state, line, next] : changes)
    {
        if (line->OrderId() == 0 && state != UPDATED)
            report += fmt::format("맨 상단 배경 아이템에 문제 발생 [{}]\n", ToString(state));
        if (!orderIds.insert(line->OrderId()).second)
            report += "중복된 orderId\n " + IdsOf(*line);
        if (line->ScriptId() >= 0 && !scriptIds.insert(line->ScriptId()).second)
            report += "중복된 ScriptId\n " + IdsOf(*line);
    }
    return report;
}

std::string CheckStates(SavedScripts const& saved, Changes changes)
{
    std::map<EpisodeScriptState, std::string> groups;
    for (auto const& [state, line, next] : changes)
    {
        auto const isSaved = std::ranges::count(saved.Lines, line->OrderId(), &IEpisodeScriptModel::OrderId) > 0;
        // An added line is reported only when it has a script id and is saved as well, an updated
        // or deleted one only when neither is true.
        if (state == NONE || (state == ADDED ? line->ScriptId() >= 0 && isSaved : line->ScriptId() < 0 && !isSaved))
            groups[state] += IdsOf(*line);
    }
    std::string report;
    for (auto const& [state, lines] : groups)
        report += fmt::format("유효하지 않는 상태 [{}]\n {}", ToString(state), lines);
    return report;
}

// Only the changed lines are seen, so a missing end counts only when the last saved line has got a
// successor. With 1, 2 saved and 2 now leading to 3, some entry must have -1, or the second
// message appears.
std::string CheckEnd(SavedScripts const& saved, Changes changes)
{
    std::set<int64_t> ends;
    auto hasEndMoved = false;
    for (auto const& [state, line, next] : changes)
    {
        if (next == -1 && state != DELETED)
            ends.insert(line->OrderId());
        else
            ends.erase(line->OrderId());
        hasEndMoved |= next != -1 && !saved.Lines.empty() && line->OrderId() == saved.Lines.back().OrderId();
    }
    if (ends.size() > 1)
        return fmt::format("nextOrderId = -1인 스크립트가 두 개 이상 \n orderIds = {}, \n", fmt::join(ends, ", "));
    return hasEndMoved && ends.empty() ? "nextOrderId = -1인 스크립트가 하나도 없음\n" : "";
}

}

void ScriptCheckForDebug(SavedScripts const& saved, Changes changes)
{
    auto const report = CheckIds(changes) + CheckStates(saved, changes) + CheckEnd(saved, changes);
    Log::Warning("스크립트 유효성 체크 결과 \n{}", report.empty() ? "이상 없습니다." : report);
}

}
