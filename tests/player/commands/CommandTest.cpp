/*
 * Checks how linked commands run together and preload one after another, using gates that stay
 * open until a test ends them. The link under test is nested, a with the pair of b and c, so what
 * holds for two commands is also shown to pass through an inner link.
 */
#include "player/commands/Command.h"

#include "engine/tasks/TaskSource.h"

#include <gtest/gtest.h>

namespace Plumvine::Episode
{
namespace
{

// Runs and loads until the test lets it end.
class Gate final : public Command, public IPreloadable
{
public:
    Task<> ExecuteAsync(CancellationToken, bool) override
    {
        HasStarted = true;
        return End.Get();
    }

    Task<bool> LoadResourceAsync() override
    {
        HasStarted = true;
        co_await End.Get();
        // Read only once the gate has ended, so a test may still change it during the load.
        co_return IsComplete;
    }

    void UnloadResource() override { HasStarted = false; }

    TaskSource<> End;
    bool HasStarted = false;
    bool IsComplete = true;
};

class LinkTest : public testing::Test
{
protected:
    // Hands ownership to the link and keeps a reference for the test.
    Owned<Gate> Watched(Ref<Gate>& watch)
    {
        auto gate = Make<Gate>();
        watch = gate;
        return gate;
    }

    // These must be declared before the link, whose initialiser assigns them.
    Ref<Gate> a, b, c;
    Owned<Command> link = Command::Link(Watched(a), Command::Link(Watched(b), Watched(c)));
};

TEST_F(LinkTest, StartsAllAndEndsWithTheLast)
{
    auto const run = link->ExecuteAsync({}, false);
    EXPECT_TRUE(a->HasStarted && b->HasStarted && c->HasStarted);
    // The outer command ends before b, so the run is also seen waiting for the inner pair.
    c->End.TrySetResult();
    a->End.TrySetResult();
    EXPECT_FALSE(run.IsDone());
    b->End.TrySetResult();
    EXPECT_EQ(run.Status(), TaskStatus::Succeeded);
}

TEST_F(LinkTest, EndsWithTheFirstFailure)
{
    c->End.TrySetError(std::make_exception_ptr(std::runtime_error("broken")));
    // Neither a nor b ever ends here, so the failure alone has to end the run.
    EXPECT_THROW(link->ExecuteAsync({}, false).Take(), std::runtime_error);
}

TEST_F(LinkTest, PreloadsOneAfterAnotherAndRemembersAGap)
{
    auto load = link->AsPreloadable()->LoadResourceAsync();
    b->IsComplete = false;
    EXPECT_FALSE(b->HasStarted);
    a->End.TrySetResult();
    EXPECT_TRUE(b->HasStarted && !c->HasStarted);
    b->End.TrySetResult();
    c->End.TrySetResult();
    EXPECT_FALSE(load.Take());

    link->AsPreloadable()->UnloadResource();
    EXPECT_FALSE(a->HasStarted || b->HasStarted || c->HasStarted);
}

}
}
