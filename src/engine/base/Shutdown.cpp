#include "engine/base/Shutdown.h"

#include <algorithm>
#include <array>
#include <vector>

namespace Trellis
{

namespace
{

using Steps = std::vector<std::function<void()>>;

std::array<Steps, 3>& Stages()
{
    static auto* const stages = new std::array<Steps, 3>;
    return *stages;
}

}

void AtShutdown(ShutdownStage stage, std::function<void()> step)
{
    Stages().at(static_cast<size_t>(stage)).push_back(std::move(step));
}

void Shutdown()
{
    // A step may add steps, also to an earlier stage.
    while (true)
    {
        auto const stage = std::ranges::find_if_not(Stages(), &Steps::empty);
        if (stage == Stages().end())
            return;
        auto const step = std::move(stage->back());
        stage->pop_back();
        step();
    }
}

}
