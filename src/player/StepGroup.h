#pragma once

#include "core/Namespaces.h"
#include "engine/tasks/Combinators.h"

#include <vector>

namespace Plumvine::Episode
{

// Steps that run side by side. Most steps on the stage are done when they return, and those cost nothing here, which keeps replays fast.
class StepGroup
{
public:
    void Add(Task<> step)
    {
        if (step.Status() != TaskStatus::Succeeded)
            m_open.push_back(std::move(step));
    }

    Task<> WhenDone() { return WhenAll(std::exchange(m_open, {})); }

private:
    std::vector<Task<>> m_open;
};

}
