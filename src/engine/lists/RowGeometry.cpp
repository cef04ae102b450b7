#include "engine/lists/RowGeometry.h"

#include <algorithm>
#include <cmath>

namespace Trellis
{

void RowGeometry::Assign(std::vector<float> sizes)
{
    m_sizes = std::move(sizes);
    Rebuild();
}

void RowGeometry::Insert(int item, std::span<float const> sizes)
{
    m_sizes.insert(m_sizes.begin() + item, sizes.begin(), sizes.end());
    Rebuild();
}

void RowGeometry::Remove(int item, int count)
{
    m_sizes.erase(m_sizes.begin() + item, m_sizes.begin() + item + count);
    Rebuild();
}

void RowGeometry::Resize(int item, float size)
{
    m_strides.Add(item, StrideOf(size) - StrideOf(m_sizes[item]));
    m_sizes[item] = size;
}

void RowGeometry::SetGaps(float leading, float spacing, float trailing)
{
    m_leading = leading;
    m_trailing = trailing;
    if (std::exchange(m_spacing, spacing) != spacing)
        Rebuild();
}

int RowGeometry::ItemOf(int slot) const
{
    return (slot % Count() + Count()) % Count();
}

double RowGeometry::StartOf(int slot) const
{
    if (!IsLooping())
        return m_leading + m_strides.SumBefore(std::clamp(slot, 0, Count()));
    auto const item = ItemOf(slot);
    auto const lap = (slot - item) / Count();
    return m_leading + lap * Period() + m_strides.SumBefore(item);
}

double RowGeometry::ContentSize() const
{
    return m_leading + std::max(Period() - m_spacing, 0.0) + m_trailing;
}

int RowGeometry::SlotAt(double offset) const
{
    if (Count() == 0)
        return 0;
    offset -= m_leading;
    auto const lap = IsLooping() ? std::floor(offset / Period()) : 0;
    return static_cast<int>(lap) * Count() + std::min(m_strides.CountWithin(offset - lap * Period()), Count() - 1);
}

int RowGeometry::SlotNear(int item, double offset) const
{
    return IsLooping() ? item + Count() * static_cast<int>(std::round((offset - StartOf(item)) / Period())) : item;
}

void RowGeometry::Rebuild()
{
    std::vector<double> strides(m_sizes.size());
    std::ranges::transform(m_sizes, strides.begin(), [this](float size) { return StrideOf(size); });
    m_strides.Assign(std::move(strides));
}

}
