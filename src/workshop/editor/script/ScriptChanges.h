#pragma once

#include "core/List.h"
#include "core/Namespaces.h"
#include "models/scripts/LocalEpisodeModel.h"

#include <span>
#include <string>
#include <vector>

namespace Plumvine::Workshop
{

// What is known of the lines on the server.
struct SavedScripts
{
    std::vector<IEpisodeScriptModel> Lines; // As they were last received, in the order of their chain.

    // The changes of the saves that have failed since. When only the reply was lost, the server has made them all the same.
    std::vector<ManagedEpisodeScriptModel> Unconfirmed;
};

// The entries without a line are left out.
std::vector<IEpisodeScriptModel> LinesOf(List<ManagedEpisodeScriptModel> const&);

// The script ids do not count, so lines that were sent have the same digest as what the server makes of them.
std::string DigestOf(std::vector<IEpisodeScriptModel> lines);

// Whether the server has nothing that the writer of this draft did not know. Only the drafts of earlier versions need to be asked.
bool Follows(LocalEpisodeModel const& draft, List<ManagedEpisodeScriptModel> const& serverScripts);

// What turns the saved lines into these: the added and the updated ones in their order, then the deleted ones. A line also counts as
// updated when it has another successor, and when an unconfirmed change may have touched it.
std::vector<ManagedEpisodeScriptModel> ScriptChanges(SavedScripts const&, std::span<IEpisodeScriptModel const> lines);

// Of the changes that concern a line's successor alone.
std::vector<int64_t> RelinkedOrderIds(SavedScripts const&, std::span<ManagedEpisodeScriptModel const> changes);

// What the updated lines were before, where that differs.
std::vector<IEpisodeScriptModel> FormerLines(SavedScripts const&, std::span<ManagedEpisodeScriptModel const> changes);

// The new lines that an unconfirmed save has sent and that have been deleted since. The server may have them, under ids of its own.
std::vector<ManagedEpisodeScriptModel> WithdrawnLines(SavedScripts const&, std::span<IEpisodeScriptModel const> lines);

}
