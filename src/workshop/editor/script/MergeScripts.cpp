/*
 * Checks a draft for contradictions, then replays its entries over the lines that the server has
 * now. Merge collects the rows and the known earlier versions, lets Apply settle what becomes of
 * each entry, and only then calls Link, which needs the final order ids from m_renamed. InOrder
 * walks the links and joins the pieces into one list. A pointer from Find holds only until the
 * next Add, which may move the rows.
 */
#include "workshop/editor/script/MergeScripts.h"

#include "engine/base/Log.h"
#include "workshop/editor/script/ScriptChanges.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace Plumvine::Workshop
{

namespace
{

using Entry = ManagedEpisodeScriptModel;
using EpisodeScriptUtility::With;
using enum EpisodeScriptState;

// Negative ids stand for none, and may repeat.
bool Repeats(List<Entry> const& entries, auto idOf)
{
    std::unordered_set<int64_t> seen;
    return std::ranges::any_of(entries, [&](Entry const& entry) { return idOf(entry) >= 0 && !seen.insert(idOf(entry)).second; });
}

// Only an updated line may have the order id 0. An added line must have a negative script id, an
// updated one must not, and a deleted one may have either.
bool FitsItsState(Entry const& entry)
{
    auto const& line = *entry.Script;
    return line.OrderId() >= (entry.State == UPDATED ? 0 : 1)
        && (entry.State == DELETED || (line.ScriptId() < 0) == (entry.State == ADDED));
}

// Empty for a sound draft.
std::string_view FaultOf(List<Entry> const& entries)
{
    // Must come first, as the later checks dereference Script.
    if (std::ranges::any_of(entries, [](Entry const& entry) { return !entry.Script || entry.State == NONE; }))
        return "LocalScripts가 유효하지 않은 CurrentState를 포함하고 있습니다.";
    if (Repeats(entries, [](Entry const& entry) { return entry.Script->ScriptId(); }))
        return "LocalScripts 중 중복된 scriptId가 있습니다.";
    if (Repeats(entries, [](Entry const& entry) { return entry.Script->OrderId(); }))
        return "LocalScripts 중 중복된 orderId가 있습니다.";
    if (std::ranges::any_of(entries, [](Entry const& entry) { return entry.NextOrderId == 0; }))
        return "LocalScripts가 유효하지 않은 스크립트를 포함하고 있습니다. (nextOrderId가 0)";
    if (Repeats(entries, [](Entry const& entry) { return entry.NextOrderId; }))
        return "LocalScripts 중 중복된 nextOrderId가 있습니다.";
    if (!std::ranges::all_of(entries, FitsItsState))
        return "LocalScripts가 유효하지 않은 Script를 포함하고 있습니다.";
    return {};
}

class Merge
{
public:
    Merge(std::span<IEpisodeScriptModel const> saved, LocalEpisodeModel const& draft)
        : m_isOvertaken(draft.IsOvertaken)
        , m_relinked(draft.RelinkedOrderIds.begin(), draft.RelinkedOrderIds.end())
    {
        // The script id is set to -1 on both sides, so that IsKnown compares the rest alone.
        for (auto const& line : draft.FormerLines)
            m_versions.emplace(line.OrderId(), With(line, -1));
        for (auto const& line : LinesOf(draft.Unconfirmed))
            m_versions.emplace(line.OrderId(), With(line, -1));
        for (auto const& line : saved)
            Add(line);
        // The ids of the whole draft count before the first Apply, so a new id cannot collide with
        // an entry still to come.
        for (auto const& entry : draft.Scripts)
            m_lastOrderId = std::max(m_lastOrderId, entry.Script->OrderId());
        for (auto const& entry : draft.Scripts)
            Apply(entry);
        Link(saved.size(), draft.Scripts);
    }

    // The order id under which a line of the draft goes on.
    int64_t Renamed(int64_t orderId) const
    {
        auto const renamed = m_renamed.find(orderId);
        return renamed == m_renamed.end() ? orderId : renamed->second;
    }

    // The links of two devices need not form one chain. Each further piece goes before the line that it leads to, or else to the end.
    std::vector<IEpisodeScriptModel> InOrder()
    {
        std::vector<IEpisodeScriptModel> lines;
        for (auto& start : m_rows)
        {
            std::vector<IEpisodeScriptModel> piece;
            auto* row = &start;
            // Stops at the end of the links, at a deleted row or at one already placed, so even a
            // ring of links ends. IsPlaced is not reset, so InOrder works only once.
            for (; row && !row->IsDeleted && !std::exchange(row->IsPlaced, true); row = Find(row->NextOrderId))
                piece.push_back(row->Line);
            if (piece.empty())
                continue;
            // With 0, 1, 2 in place, a piece 5 that leads to 2 gives 0, 1, 5, 2. A piece that
            // stops at a deleted row, or runs back into itself, finds no such line and goes to the
            // end.
            auto const place = row ? std::ranges::find(lines, row->Line.OrderId(), &IEpisodeScriptModel::OrderId) : lines.end();
            lines.insert(place, piece.begin(), piece.end());
        }
        return lines;
    }

private:
    struct Row
    {
        IEpisodeScriptModel Line;
        int64_t NextOrderId = -1;
        bool IsDeleted = false;
        bool IsPlaced = false;
    };

    Row* Find(int64_t orderId)
    {
        auto const index = m_indexes.find(orderId);
        return index == m_indexes.end() ? nullptr : &m_rows[index->second];
    }

    void Add(IEpisodeScriptModel line)
    {
        m_lastOrderId = std::max(m_lastOrderId, line.OrderId());
        m_indexes.try_emplace(line.OrderId(), m_rows.size());
        m_rows.push_back({std::move(line)});
    }

    // Whether the server's line is one that this device has seen or sent, or would send now.
    bool IsKnown(IEpisodeScriptModel const& saved, IEpisodeScriptModel const& mine) const
    {
        auto const content = With(saved, -1);
        auto const [first, last] = m_versions.equal_range(saved.OrderId());
        return content == With(mine, -1) || std::any_of(first, last, [&](auto const& version) { return version.second == content; });
    }

    // Devices hand out the same order ids, so that id alone does not tell that two lines are one.
    void Apply(Entry const& entry)
    {
        auto const& line = *entry.Script;
        auto* const row = Find(line.OrderId());
        auto const isKnown = row && IsKnown(row->Line, line);
        auto const isSameLine = row && (isKnown || row->Line.ScriptId() == line.ScriptId() || line.OrderId() == 0);
        // With m_isOvertaken set, content that the draft does not know wins over both its edit and
        // its deletion.
        auto const keepsTheirs = isSameLine && !isKnown && m_isOvertaken;
        // These entries bring no content, only a deletion or a link. When the server's line is
        // gone or is a different one, -1 cuts the links to it, and the different one stays.
        if (entry.State == DELETED || m_relinked.contains(line.OrderId()) || line.As<DefaultScriptModel>())
        {
            if (isSameLine)
                row->IsDeleted = entry.State == DELETED && !keepsTheirs;
            else
                m_renamed[line.OrderId()] = -1;
        }
        else if (!isSameLine)
        {
            Add(With(line, -1, m_renamed[line.OrderId()] = row ? m_lastOrderId + 1 : line.OrderId()));
        }
        else if (!keepsTheirs)
        {
            row->Line = With(line, row->Line.ScriptId());
        }
    }

    // The server's remaining rows are chained in their order first, then the draft's links
    // overwrite these. Rows past savedCount get a link from the draft alone.
    void Link(size_t savedCount, List<Entry> const& entries)
    {
        Row* previous = nullptr;
        for (auto& row : std::span(m_rows).first(savedCount))
        {
            if (row.IsDeleted)
                continue;
            if (previous)
                previous->NextOrderId = row.Line.OrderId();
            previous = &row;
        }
        for (auto const& entry : entries)
        {
            if (auto* const row = entry.State == DELETED ? nullptr : Find(Renamed(entry.Script->OrderId())))
                row->NextOrderId = Renamed(entry.NextOrderId);
        }
    }

    bool m_isOvertaken;
    std::unordered_set<int64_t> m_relinked;
    std::unordered_multimap<int64_t, IEpisodeScriptModel> m_versions; // By order id.
    std::vector<Row> m_rows; // The server's in their order, then the new ones.
    std::unordered_map<int64_t, size_t> m_indexes;
    std::unordered_map<int64_t, int64_t> m_renamed; // -1 for a line that is gone.
    int64_t m_lastOrderId = 0;
};

}

std::optional<MergedScripts> MergeScripts(
    std::span<IEpisodeScriptModel const> saved, LocalEpisodeModel const& draft, int64_t cursorPosition)
{
    if (draft.Scripts.empty())
        return std::nullopt;
    if (auto const fault = FaultOf(draft.Scripts); !fault.empty())
    {
        Log::Warning("{}", fault);
        return std::nullopt;
    }
    Merge merge(saved, draft);
    // The cursor may come out as -1 or as the id of a deleted line, so it need not be among the
    // lines.
    return MergedScripts{merge.InOrder(), merge.Renamed(cursorPosition)};
}

}
