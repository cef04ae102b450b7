/*
 * Makes several commands act as one by passing each call on to the members in list order. Running
 * them starts all before the wait for any, so they overlap, while loading finishes one before it
 * begins the next.
 */
#include "player/commands/Command.h"

#include "player/StepGroup.h"

namespace Plumvine::Episode
{

namespace
{

class ConcurrentCommand final : public Command, public IPreloadable
{
public:
    explicit ConcurrentCommand(CommandList commands)
        : m_commandList(std::move(commands))
    {
    }

    Task<> ExecuteAsync(CancellationToken token, bool isSkip) override
    {
        StepGroup steps;
        for (auto const& command : m_commandList)
            steps.Add(command->ExecuteAsync(token, isSkip));
        return steps.WhenDone();
    }

    Task<bool> LoadResourceAsync() override
    {
        auto isComplete = true;
        for (auto const& command : m_commandList)
        {
            // The await stands on the right of &=, so later members are still loaded after one has
            // returned false. An exception does leave the loop.
            if (auto* const preloadable = command->AsPreloadable())
                isComplete &= co_await preloadable->LoadResourceAsync();
        }
        co_return isComplete;
    }

    void UnloadResource() override
    {
        for (auto const& command : m_commandList)
        {
            if (auto* const preloadable = command->AsPreloadable())
                preloadable->UnloadResource();
        }
    }

private:
    // The group owns its members, so its retirement is passed on to them, and by a nested group to
    // its own.
    void OnRetired() override
    {
        for (auto const& command : m_commandList)
            command->Retire();
    }

    CommandList m_commandList;
};

}

Owned<Command> Command::Link(CommandList commands)
{
    return Make<ConcurrentCommand>(std::move(commands));
}

}
