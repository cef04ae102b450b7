#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

#include <vector>

namespace Plumvine::Episode
{

class Command;
class Engine;

using CommandList = std::vector<Owned<Command>>;

// For a command that needs something loaded before the episode starts.
class IPreloadable
{
public:
    // False when something that the command names is missing: the episode then goes on without it, and the log names the line. An error
    // ends the playback.
    virtual Task<bool> LoadResourceAsync() = 0;

    // Only for what a command holds itself: the managers keep what they have loaded for it until the engine's teardown.
    virtual void UnloadResource() {}

protected:
    ~IPreloadable() = default;
};

// For a command that leaves something on the stage which a seek must take away.
class ISetActiveCommand
{
public:
    virtual void SetActiveCommand(bool isActive) = 0;

protected:
    ~ISetActiveCommand() = default;
};

// One step on the stage.
class Command : public Object
{
public:
    // The reader's tap cancels the token: the step then ends early, normally or as cancelled. A replay passes isSkip and a token that is
    // already cancelled, and must end at once, without throwing if it can: hundreds of lines are replayed in one frame.
    virtual Task<> ExecuteAsync(CancellationToken, bool isSkip) = 0;

    IPreloadable* AsPreloadable() { return dynamic_cast<IPreloadable*>(this); }

    // One command that starts all of these in order and ends with the last of them, or with the first that fails or is cancelled. Its
    // members are preloaded one after another.
    static Owned<Command> Link(CommandList);

    template<class... Members>
    static Owned<Command> Link(Owned<Members>... members)
    {
        CommandList list;
        list.reserve(sizeof...(members));
        (list.emplace_back(std::move(members)), ...);
        return Link(std::move(list));
    }
};

}
