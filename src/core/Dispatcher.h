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

private:
    std::deque<std::function<void()>> m_queue;
    bool m_isDispatching = false;
};

}
