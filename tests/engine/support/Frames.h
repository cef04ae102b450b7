#pragma once

#include "engine/tasks/Frame.h"

#include <functional>

namespace Trellis::Testing
{

constexpr float frameSeconds = 1.0f / 30;

void StepFrames(int count = 1);
void StepSeconds(double seconds);

// Steps frames until the condition holds, and throws when it never does. The clock stands while work is pending.
void StepUntil(std::function<bool()> const& condition);

// Steps frames until no request, load or worker is under way.
void Settle();

template<class T>
T Await(Task<T> task)
{
    StepUntil([&] { return task.IsDone(); });
    return task.Take();
}

}
