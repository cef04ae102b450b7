/*
 * Keeps posted actions in a queue that the outermost Post empties in order.
 */
#include "core/Dispatcher.h"

#include "engine/base/Guards.h"

namespace Corvelle
{

void Dispatcher::Post(std::function<void()> action)
{
    m_queue.push_back(std::move(action));
    if (m_isDispatching)
        return;
    auto const dispatching = Hold(m_isDispatching);
    while (!m_queue.empty())
    {
        // Taken off before it runs, so an action that throws is not repeated.
        auto const next = std::move(m_queue.front());
        m_queue.pop_front();
        next();
    }
}

}
