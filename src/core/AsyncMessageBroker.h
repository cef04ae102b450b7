#pragma once

#include "core/Dispatcher.h"
#include "engine/reactive/Stream.h"

namespace Corvelle
{

// One-off events. A message reaches all present listeners inside Publish and is never replayed; one that a listener publishes waits
// until the current one has reached everybody. A listener may destroy the broker.
template<class T>
class AsyncMessageBroker
{
public:
    AsyncMessageBroker() = default;
    AsyncMessageBroker(AsyncMessageBroker const&) = delete;
    AsyncMessageBroker& operator=(AsyncMessageBroker const&) = delete;

    void Publish(T value)
    {
        Post([listeners = m_listeners, value = std::move(value)] { listeners.Emit(value); });
    }

    Stream<T> Subscribe() const { return m_listeners.Values(); }

    Connection Subscribe(Object* owner, std::function<void(T const&)> onMessage) const
    {
        return Subscribe().Subscribe(owner, std::move(onMessage));
    }

    // Ends the listeners' streams behind the messages that still wait. Later messages are dropped.
    void Dispose()
    {
        Post([listeners = m_listeners] { listeners.End(); });
    }

private:
    void Post(std::function<void()> action)
    {
        auto const dispatcher = m_dispatcher;
        dispatcher->Post(std::move(action));
    }

    Subject<T> m_listeners;
    std::shared_ptr<Dispatcher> m_dispatcher = std::make_shared<Dispatcher>();
};

}
