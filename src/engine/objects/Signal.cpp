/*
 * Keeps the listeners of a signal in a shared list that is replaced, not altered, when one is
 * added. Removal clears a flag on the entry, which a call already running over an older list
 * checks before each listener. Flagged and ownerless entries are dropped at the next Add.
 */
#include "engine/objects/Signal.h"

#include <algorithm>

namespace Trellis
{

bool Detail::ListenerList::HasListeners() const
{
    return m_entries && std::ranges::any_of(*m_entries, &Listener::IsLive);
}

void Detail::ListenerList::Add(std::shared_ptr<Listener> listener)
{
    auto entries = std::make_shared<Entries>();
    if (m_entries)
        std::ranges::copy_if(*m_entries, std::back_inserter(*entries), &Listener::IsLive);
    entries->push_back(std::move(listener));
    m_entries = std::move(entries);
}

void Detail::ListenerList::Disconnect(Object const* owner)
{
    if (!m_entries)
        return;
    for (auto const& listener : *m_entries)
    {
        if (listener->Owner.Get() == owner)
            listener->IsConnected = false;
    }
}

void Detail::ListenerList::DisconnectAll()
{
    // Takes the list away from the signal first; the local keeps the entries alive for the loop.
    auto const entries = std::move(m_entries);
    if (!entries)
        return;
    for (auto const& listener : *entries)
        listener->IsConnected = false;
}

void Connection::Disconnect()
{
    if (auto const listener = m_listener.lock())
        listener->IsConnected = false;
}

}
