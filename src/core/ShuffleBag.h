#pragma once

#include "core/extensions/CollectionExtensions.h"

namespace Corvelle
{

// Hands out every element once per round, in random order.
template<class T>
class ShuffleBag
{
public:
    explicit ShuffleBag(std::vector<T> items)
        : m_bag(std::move(items))
    {
    }

    int Count() const { return GetSafeCount(m_bag); }

    // Throws std::out_of_range for an empty bag.
    T Next()
    {
        if (m_cursor < 0)
            m_cursor = Count() - 1;
        Swap(m_bag, m_cursor, Random::Range(0, m_cursor + 1));
        return m_bag.at(static_cast<size_t>(m_cursor--));
    }

    // The next draws, at most Count of them.
    std::vector<T> Take(int count)
    {
        std::vector<T> drawn;
        while (GetSafeCount(drawn) < std::min(count, Count()))
            drawn.push_back(Next());
        return drawn;
    }

private:
    std::vector<T> m_bag;
    int m_cursor = -1; // The last element that is still undrawn in this round.
};

template<std::ranges::input_range Range>
auto ToShuffleBag(Range&& range)
{
    return ShuffleBag(ToVector(std::forward<Range>(range)));
}

}
