#include "engine/lists/PrefixSums.h"

#include <bit>
#include <utility>

namespace Trellis
{

void PrefixSums::Assign(std::vector<double> lengths)
{
    m_tree = std::move(lengths);
    for (size_t i = 0; i < m_tree.size(); ++i)
    {
        if (auto const parent = i | (i + 1); parent < m_tree.size())
            m_tree[parent] += m_tree[i];
    }
}

void PrefixSums::Add(int index, double change)
{
    for (auto i = static_cast<size_t>(index); i < m_tree.size(); i |= i + 1)
        m_tree[i] += change;
}

double PrefixSums::SumBefore(int index) const
{
    double sum = 0;
    for (auto count = static_cast<size_t>(index); count > 0; count &= count - 1)
        sum += m_tree[count - 1];
    return sum;
}

int PrefixSums::CountWithin(double limit) const
{
    size_t count = 0;
    for (auto step = std::bit_floor(m_tree.size()); step > 0; step /= 2)
    {
        if (count + step <= m_tree.size() && m_tree[count + step - 1] <= limit)
        {
            count += step;
            limit -= m_tree[count - 1];
        }
    }
    return static_cast<int>(count);
}

}
