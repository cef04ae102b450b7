#pragma once

#include "core/List.h"
#include "engine/base/Random.h"

#include <algorithm>
#include <functional>
#include <list>

// What the standard containers lack. None of these fails on an index outside the collection.
namespace Corvelle
{

int GetSafeCount(std::ranges::sized_range auto const& collection)
{
    return static_cast<int>(std::ranges::size(collection));
}

bool HasIndex(std::ranges::sized_range auto const& list, int index)
{
    return index >= 0 && index < GetSafeCount(list);
}

template<std::ranges::random_access_range Range>
std::ranges::range_value_t<Range> GetSafe(Range const& list, int index, std::ranges::range_value_t<Range> defaultValue = {})
{
    return HasIndex(list, index) ? std::ranges::begin(list)[index] : std::move(defaultValue);
}

template<class Map>
typename Map::mapped_type GetSafe(Map const& dictionary, typename Map::key_type const& key, typename Map::mapped_type defaultValue = {})
{
    auto const found = dictionary.find(key);
    return found != dictionary.end() ? found->second : std::move(defaultValue);
}

template<std::ranges::random_access_range Range>
std::ranges::range_value_t<Range> GetRandomOrDefault(Range const& list, std::ranges::range_value_t<Range> defaultValue = {})
{
    return GetSafe(list, Random::Range(0, GetSafeCount(list)), std::move(defaultValue));
}

// A linked list as a stack whose top is its front.
template<class T>
T SafePeek(std::list<T> const& stack, std::type_identity_t<T> defaultValue = {})
{
    return stack.empty() ? std::move(defaultValue) : stack.front();
}

template<class T>
void SafePush(std::list<T>& stack, std::type_identity_t<T> value)
{
    stack.push_front(std::move(value));
}

template<class T>
T SafePop(std::list<T>& stack, std::type_identity_t<T> defaultValue = {})
{
    if (stack.empty())
        return defaultValue;
    auto top = std::move(stack.front());
    stack.pop_front();
    return top;
}

template<class T>
void Swap(std::vector<T>& list, int index1, int index2)
{
    if (HasIndex(list, index1) && HasIndex(list, index2))
        std::iter_swap(list.begin() + index1, list.begin() + index2);
}

// The last element takes the place of the removed one.
template<class T>
void RemoveAtSwap(std::vector<T>& list, int index)
{
    if (!HasIndex(list, index))
        return;
    Swap(list, index, GetSafeCount(list) - 1);
    list.pop_back();
}

template<class T>
std::vector<T>& Shuffle(std::vector<T>& list)
{
    for (int index = 0; index < GetSafeCount(list) - 1; ++index)
        Swap(list, index, Random::Range(index, GetSafeCount(list)));
    return list;
}

// The list is sorted ascending; the item goes behind those that equal it.
template<class T, class Less = std::ranges::less>
int FindInsertIndexWithBinarySearch(std::vector<T> const& list, std::type_identity_t<T> const& item, Less less = {})
{
    return static_cast<int>(std::ranges::upper_bound(list, item, less) - list.begin());
}

template<class T, class Less = std::ranges::less>
void BinaryInsert(std::vector<T>& list, std::type_identity_t<T> item, Less less = {})
{
    auto const index = FindInsertIndexWithBinarySearch(list, item, less);
    list.insert(list.begin() + index, std::move(item));
}

// The list is sorted ascending by what the selector gives; -1 when no element has the key.
template<std::ranges::random_access_range Range, class Key, class Selector = std::identity, class Less = std::less<>>
int FindIndexWithBinarySearch(Range const& list, Key const& key, Selector selector = {}, Less less = {})
{
    auto const found = std::ranges::lower_bound(list, key, less, selector);
    if (found == std::ranges::end(list) || less(key, std::invoke(selector, *found)))
        return -1;
    return static_cast<int>(found - std::ranges::begin(list));
}

}
