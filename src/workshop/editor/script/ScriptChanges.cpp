/*
 * Compares two lists of lines by order id, taking each line's successor from its place in the
 * list. ScriptChanges makes the entries that lead from the saved lines to the present ones.
 * RelinkedOrderIds and FormerLines then sort such entries by whether the content changed, and need
 * the same SavedScripts that the entries were made from. The changes of failed saves leave the
 * server's content in doubt, so they add entries to the first result and take ids from the second.
 */
#include "workshop/editor/script/ScriptChanges.h"

#include "engine/crypto/Crypto.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

namespace Plumvine::Workshop
{

namespace
{

// Line points into the list given to ChainOf, which must outlive the map and stay unchanged.
struct Link
{
    IEpisodeScriptModel const* Line = nullptr;
    int64_t NextOrderId = -1;
};

// By order id; of two lines with the same one, the first counts.
std::unordered_map<int64_t, Link> ChainOf(std::span<IEpisodeScriptModel const> lines)
{
    std::unordered_map<int64_t, Link> chain(lines.size());
    for (size_t i = 0; i < lines.size(); ++i)
        chain.try_emplace(lines[i].OrderId(), Link{&lines[i], i + 1 < lines.size() ? lines[i + 1].OrderId() : -1});
    return chain;
}

}

std::vector<IEpisodeScriptModel> LinesOf(List<ManagedEpisodeScriptModel> const& entries)
{
    std::vector<IEpisodeScriptModel> lines;
    for (auto const& entry : entries)
    {
        if (entry.Script)
            lines.push_back(*entry.Script);
    }
    return lines;
}

std::string DigestOf(std::vector<IEpisodeScriptModel> lines)
{
    for (auto& line : lines)
        line = EpisodeScriptUtility::With(line, -1);
    return Crypto::ToHex(Crypto::Sha256(AsBytes(ToText(ToJson(lines)))));
}

bool Follows(LocalEpisodeModel const& draft, List<ManagedEpisodeScriptModel> const& serverScripts)
{
    return std::ranges::count(draft.KnownDigests, DigestOf(LinesOf(serverScripts))) > 0;
}

std::vector<ManagedEpisodeScriptModel> ScriptChanges(SavedScripts const& saved, std::span<IEpisodeScriptModel const> lines)
{
    // Without this, an empty list of lines would come out as the deletion of everything saved.
    if (saved.Lines.empty() || lines.empty())
        return {};
    auto const before = ChainOf(saved.Lines);
    auto const after = ChainOf(lines);
    std::unordered_set<int64_t> doubtful;
    for (auto const& change : saved.Unconfirmed)
        doubtful.insert(change.Script->OrderId());

    std::vector<ManagedEpisodeScriptModel> changes;
    for (auto const& line : lines)
    {
        auto const [first, next] = after.at(line.OrderId());
        // The address tells the first line with this order id from a later one, which is passed
        // over.
        if (first != &line)
            continue;
        auto const former = before.find(line.OrderId());
        if (former == before.end())
        {
            changes.push_back({EpisodeScriptState::ADDED, line, next});
            continue;
        }
        // An undo may bring back a line that has reached the server only after its deletion.
        auto const& received = *former->second.Line;
        auto const current = line.ScriptId() < 0 ? EpisodeScriptUtility::With(line, received.ScriptId()) : line;
        if (former->second.NextOrderId != next || received != current || doubtful.contains(line.OrderId()))
            changes.push_back({EpisodeScriptState::UPDATED, current, next});
    }
    for (auto const& line : saved.Lines)
    {
        if (!after.contains(line.OrderId()) && before.at(line.OrderId()).Line == &line)
            changes.push_back({EpisodeScriptState::DELETED, line, -1});
    }
    return changes;
}

std::vector<int64_t> RelinkedOrderIds(SavedScripts const& saved, std::span<ManagedEpisodeScriptModel const> changes)
{
    auto const before = ChainOf(saved.Lines);
    auto const keepsContent = [&](ManagedEpisodeScriptModel const& change)
    {
        auto const former = before.find(change.Script->OrderId());
        return change.State == EpisodeScriptState::UPDATED && former != before.end() && *former->second.Line == *change.Script;
    };

    std::unordered_set<int64_t> doubtful;
    for (auto const& change : saved.Unconfirmed)
    {
        if (!keepsContent(change))
            doubtful.insert(change.Script->OrderId());
    }
    std::vector<int64_t> orderIds;
    for (auto const& change : changes)
    {
        if (keepsContent(change) && !doubtful.contains(change.Script->OrderId()))
            orderIds.push_back(change.Script->OrderId());
    }
    return orderIds;
}

std::vector<IEpisodeScriptModel> FormerLines(SavedScripts const& saved, std::span<ManagedEpisodeScriptModel const> changes)
{
    auto const before = ChainOf(saved.Lines);
    std::vector<IEpisodeScriptModel> lines;
    for (auto const& change : changes)
    {
        if (change.State != EpisodeScriptState::UPDATED)
            continue;
        // The lookup throws for an unknown order id. ScriptChanges makes updated entries only for
        // order ids among the saved lines.
        if (auto const& former = *before.at(change.Script->OrderId()).Line; former != *change.Script)
            lines.push_back(former);
    }
    return lines;
}

std::vector<ManagedEpisodeScriptModel> WithdrawnLines(SavedScripts const& saved, std::span<IEpisodeScriptModel const> lines)
{
    std::vector<ManagedEpisodeScriptModel> withdrawn;
    if (saved.Unconfirmed.empty())
        return withdrawn;
    std::unordered_set<int64_t> known;
    for (auto const& line : saved.Lines)
        known.insert(line.OrderId());
    for (auto const& line : lines)
        known.insert(line.OrderId());
    for (auto const& [state, line, next] : saved.Unconfirmed)
    {
        // The insertion passes over lines that are saved or still present, and also records the
        // id, so that each is withdrawn once. The script id is -1 because the server's own is not
        // known here.
        if (state == EpisodeScriptState::ADDED && known.insert(line->OrderId()).second)
            withdrawn.push_back({EpisodeScriptState::DELETED, EpisodeScriptUtility::With(*line, -1), -1});
    }
    return withdrawn;
}

}
