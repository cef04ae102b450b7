#pragma once

#include "core/Namespaces.h"

#include <initializer_list>
#include <memory>
#include <ranges>
#include <vector>

namespace Corvelle
{

// An immutable list that its copies share. Two lists are equal when one is a copy of the other or both are empty, so comparing the
// states that hold them never walks their items; std::ranges::equal compares contents.
template<class T>
class List
{
public:
    using value_type = T;
    using size_type = size_t;
    using const_iterator = typename std::vector<T>::const_iterator;
    using iterator = const_iterator;
    using const_reference = typename std::vector<T>::const_reference;

    List() = default;

    List(std::vector<T> items)
        : m_items(items.empty() ? nullptr : std::make_shared<std::vector<T> const>(std::move(items)))
    {
    }

    List(std::initializer_list<T> items)
        : List(std::vector<T>(items))
    {
    }

    const_iterator begin() const { return Items().begin(); }
    const_iterator end() const { return Items().end(); }
    size_t size() const { return m_items ? m_items->size() : 0; }
    bool empty() const { return !m_items; }
    int Count() const { return static_cast<int>(size()); }

    // These throw std::out_of_range.
    const_reference operator[](size_t index) const { return Items().at(index); }
    const_reference front() const { return Items().at(0); }
    const_reference back() const { return Items().at(size() - 1); }

    std::vector<T> const& Items() const
    {
        static std::vector<T> const none;
        return m_items ? *m_items : none;
    }

    // A new list: what the function makes of a copy of the items.
    template<class Change>
    [[nodiscard]] List With(Change&& change) const
    {
        auto items = Items();
        change(items);
        return items;
    }

    bool operator==(List const& other) const { return m_items == other.m_items; }

private:
    std::shared_ptr<std::vector<T> const> m_items;
};

template<std::ranges::input_range Range>
auto ToVector(Range&& range)
{
    std::vector<std::ranges::range_value_t<Range>> items;
    if constexpr (std::ranges::sized_range<Range>)
        items.reserve(std::ranges::size(range));
    for (auto&& item : range)
        items.push_back(std::forward<decltype(item)>(item));
    return items;
}

template<std::ranges::input_range Range>
List<std::ranges::range_value_t<Range>> ToList(Range&& range)
{
    return ToVector(std::forward<Range>(range));
}

}
