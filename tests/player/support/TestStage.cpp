/*
 * Sets up a complete engine without a view and drives it frame by frame. The constructor prepares
 * assets and clock and hands them to the engine; Play then starts an episode, and RunToWait and
 * Advance move it from one wait for input to the next.
 */
#include "tests/player/support/TestStage.h"

#include "engine/drawing/Camera.h"
#include "engine/layout/Instantiate.h"
#include "player/InputManager.h"
#include "player/commands/WaitInputCommand.h"
#include "tests/engine/support/Frames.h"

namespace Plumvine::Testing
{

using namespace Episode;
using namespace Trellis::Testing;

std::vector<std::optional<IEpisodeScript>> Numbered(std::vector<IEpisodeScript> lines)
{
    std::vector<std::optional<IEpisodeScript>> numbered;
    for (auto& script : lines)
    {
        std::visit(
            [&](auto& line)
            {
                // The size before the append is the line's index, so the third line gets order id
                // 2 and script id 102.
                line.OrderId = std::ssize(numbered);
                line.ScriptId = line.OrderId + 100;
            },
            script);
        numbered.emplace_back(std::move(script));
    }
    return numbered;
}

TestStage::TestStage(StageRegistries const& registries)
    : Engine(Instantiate<Episode::Engine>(Episode::Engine::layoutPath))
{
    // The assets are initialised and the clock is running before the engine receives them. The
    // player is a service of the engine, so it is fetched last.
    Await(Assets->InitializeAsync());
    Run(Clock->RunAsync());
    Await(Engine->SetupAsync(Camera::Main(), Clock, Assets, Sound, {&Server, *Engine}, registries));
    Player = Get<IScriptPlayer>();
}

TestStage::~TestStage()
{
    // A test may have destroyed the engine already, which leaves the reference empty. Otherwise it
    // goes here, while clock, assets and sound still exist.
    if (auto* const engine = Engine.Get())
        engine->Node().Destroy();
}

Task<> TestStage::Play(std::vector<IEpisodeScript> lines, PlayOptions options, CancellationToken token)
{
    auto play = Player->PlayAsync({0, "Novel", "Episode", Numbered(std::move(lines))}, options, std::move(token));
    // The check for a finished task covers a playback that fails before its preloading reaches 1.
    StepUntil([&] { return play.IsDone() || Player->PreloadProgress().Value() == 1; });
    return play;
}

void TestStage::Tap() const
{
    Get<IInputManager>()->Continue();
}

void TestStage::RunToWait() const
{
    StepUntil([this] { return !!Player->CurrentCommand()->As<WaitInputCommand>(); });
}

void TestStage::Advance() const
{
    Tap();
    RunToWait();
}

}
