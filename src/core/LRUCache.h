#pragma once

#include "core/Optional.h"

#include <functional>
#include <list>
#include <unordered_map>
#include <utility>

namespace Corvelle
{

// Keeps the most recently used entries, and walks them least recently used first. An entry has left the cache when OnItemRemoved hears
// of it, so the handlers may use the cache. Destroying the cache raises nothing.
template<class TKey, class TValue>
class LRUCache
{
public:
    explicit LRUCache(int capacity)
        : m_capacity(capacity)
    {
    }

    LRUCache(LRUCache&&) = default;
    LRUCache& operator=(LRUCache&&) = default;

    std::function<void(TKey const&, TValue&)> OnItemAdded;
    std::function<void(TKey const&, TValue&)> OnItemRemoved;

    // Decides what is stored when a key is put again.
    std::function<TValue(TKey const&, TValue& oldValue, TValue newValue)> OnItemChanged;

    int Count() const { return static_cast<int>(m_items.size()); }
    auto begin() const { return m_items.begin(); }
    auto end() const { return m_items.end(); }

    void Put(TKey const& key, TValue value)
    {
        if (auto* const present = TryGetValue(key))
        {
            *present = OnItemChanged ? OnItemChanged(key, *present, std::move(value)) : std::move(value);
            return;
        }
        auto const item = m_items.emplace(m_items.end(), key, std::move(value));
        m_index.emplace(key, item);
        if (OnItemAdded)
            OnItemAdded(item->first, item->second);
        if (Count() > m_capacity && Count() > 0)
            Erase(m_items.begin(), true);
    }

    // Null when the key is absent. Like Get, it makes the entry the most recently used.
    TValue* TryGetValue(TKey const& key)
    {
        auto const found = m_index.find(key);
        if (found == m_index.end())
            return nullptr;
        m_items.splice(m_items.end(), m_items, found->second);
        return &found->second->second;
    }

    Optional<TValue> Get(TKey const& key)
    {
        auto const* const value = TryGetValue(key);
        return value ? Optional<TValue>(*value) : std::nullopt;
    }

    bool Remove(TKey const& key, bool invokeRemovedEvent)
    {
        auto const found = m_index.find(key);
        if (found == m_index.end())
            return false;
        Erase(found->second, invokeRemovedEvent);
        return true;
    }

    void Clear(bool invokeRemovedEvent)
    {
        while (!m_items.empty())
            Erase(m_items.begin(), invokeRemovedEvent);
    }

private:
    using Items = std::list<std::pair<TKey, TValue>>;

    void Erase(typename Items::iterator position, bool invokeRemovedEvent)
    {
        m_index.erase(position->first);
        auto item = std::move(*position);
        m_items.erase(position);
        if (invokeRemovedEvent && OnItemRemoved)
            OnItemRemoved(item.first, item.second);
    }

    int m_capacity;
    Items m_items;
    std::unordered_map<TKey, typename Items::iterator> m_index;
};

}
