#pragma once

#include "core/Namespaces.h"

#include <deque>
#include <functional>

namespace Corvelle
{

// Runs actions one after the other: one that is posted from inside another waits until that has returned. When an action throws, the
// exception leaves the outermost call and the rest stay queued until the next one. The caller keeps the dispatcher alive during a call.
class Dispatcher
{
public:
    void Post(std::function<void()>);

    // Also lets pass what is posted later in the same dispatch.
    void PostWhenIdle(std::function<void()>);

private:
    void Dispatch();

    std::deque<std::function<void()>> m_queue;
    std::deque<std::function<void()>> m_idleQueue;
    bool m_isDispatching = false;
};

}
