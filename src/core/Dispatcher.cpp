#include "core/Dispatcher.h"

#include "engine/base/Guards.h"

namespace Corvelle
{

void Dispatcher::Post(std::function<void()> action)
{
    m_queue.push_back(std::move(action));
    Dispatch();
}

void Dispatcher::PostWhenIdle(std::function<void()> action)
{
    m_idleQueue.push_back(std::move(action));
    Dispatch();
}

void Dispatcher::Dispatch()
{
    if (m_isDispatching)
        return;
    auto const dispatching = Hold(m_isDispatching);
    while (!m_queue.empty() || !m_idleQueue.empty())
    {
        auto& queue = m_queue.empty() ? m_idleQueue : m_queue;
        auto const action = std::move(queue.front());
        queue.pop_front();
        action();
    }
}

}
