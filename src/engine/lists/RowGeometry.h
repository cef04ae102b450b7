#pragma once

#include "engine/lists/PrefixSums.h"

#include <span>
#include <vector>

namespace Trellis
{

// Where the rows of a list lie along its axis, counted from the start of the content. A row of size 0 takes no spacing either.
//
// A slot is a place for a row. In a plain list slot and item index are the same number; in a looping one the slots go on without end in
// both directions and the items repeat.
class RowGeometry
{
public:
    int Count() const { return static_cast<int>(m_sizes.size()); }
    float SizeOf(int item) const { return m_sizes[item]; }

    void Assign(std::vector<float> sizes);
    void Insert(int item, std::span<float const> sizes);
    void Remove(int item, int count);
    void Resize(int item, float size);

    void SetGaps(float leading, float spacing, float trailing);
    void SetLooping(bool isLooping) { m_isLooping = isLooping; }
    bool IsLooping() const { return m_isLooping && Period() > 0; }

    bool HasSlot(int slot) const { return (slot >= 0 && slot < Count()) || IsLooping(); }
    int ItemOf(int slot) const;

    // The slot after the last row has a start too.
    double StartOf(int slot) const;
    double EndOf(int slot) const { return StartOf(slot) + SizeOf(ItemOf(slot)); }
    double ContentSize() const;

    // The slot whose row, or the spacing after it, covers the offset; beyond the rows, the first or the last. 0 in an empty list.
    int SlotAt(double offset) const;

    // Of the slots that show the item, the one that starts nearest to the offset.
    int SlotNear(int item, double offset) const;

private:
    double StrideOf(float size) const { return size > 0 ? static_cast<double>(size) + m_spacing : 0; }
    double Period() const { return m_strides.SumBefore(Count()); }
    void Rebuild();

    std::vector<float> m_sizes;
    PrefixSums m_strides;
    float m_leading = 0;
    float m_spacing = 0;
    float m_trailing = 0;
    bool m_isLooping = false;
};

}
