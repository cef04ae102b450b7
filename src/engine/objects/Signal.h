#pragma once

#include "engine/objects/Object.h"

#include <functional>
#include <memory>
#include <vector>

namespace Trellis
{

namespace Detail
{

struct Listener
{
    Ref<Object> Owner;
    bool IsConnected = true;

    bool IsLive() const { return IsConnected && Owner; }
};

// The list is copied on change, so the snapshot that a call runs over costs nothing.
class ListenerList
{
public:
    using Entries = std::vector<std::shared_ptr<Listener>>;

    bool HasListeners() const;
    void Disconnect(Object const* owner);
    void DisconnectAll();

protected:
    void Add(std::shared_ptr<Listener>);

    std::shared_ptr<Entries const> m_entries;
};

}

// Lets a listener be removed before its owner ends. Dropping the connection leaves the listener in place.
class Connection
{
public:
    Connection() = default;

    explicit Connection(std::weak_ptr<Detail::Listener> listener)
        : m_listener(std::move(listener))
    {
    }

    void Disconnect();

private:
    std::weak_ptr<Detail::Listener> m_listener;
};

// Calls its listeners in order of addition. A listener added during a call waits for the next one; one that is removed, or whose owner
// is retired, is not called any more. A listener may destroy the signal.
template<class... A>
class Signal : public Detail::ListenerList
{
public:
    Signal() = default;
    Signal(Signal const&) = delete;
    Signal& operator=(Signal const&) = delete;

    Connection Connect(Object* owner, std::function<void(A...)> callback)
    {
        auto const listener = std::make_shared<Entry>(Detail::Listener{owner}, std::move(callback));
        Add(listener);
        return Connection(listener);
    }

    void operator()(A... arguments) const
    {
        auto const snapshot = m_entries;
        if (!snapshot)
            return;
        for (auto const& listener : *snapshot)
        {
            if (!listener->IsLive())
                continue;
            auto const keep = listener->Owner->weak_from_this().lock();
            static_cast<Entry&>(*listener).Callback(arguments...);
        }
    }

private:
    struct Entry : Detail::Listener
    {
        std::function<void(A...)> Callback;
    };
};

// One callback that names whose it is, for parameters and hooks. Calling it does nothing when it is empty or its owner is retired.
template<class... A>
class Callback
{
public:
    Callback() = default;

    Callback(Object* owner, std::function<void(A...)> function)
        : m_owner(owner)
        , m_function(std::move(function))
    {
    }

    explicit operator bool() const { return m_function && m_owner; }

    void operator()(A... arguments) const
    {
        if (!*this)
            return;
        auto const keep = m_owner->weak_from_this().lock();
        auto const function = m_function; // The call may replace this callback.
        function(std::forward<A>(arguments)...);
    }

private:
    Ref<Object> m_owner;
    std::function<void(A...)> m_function;
};

}
