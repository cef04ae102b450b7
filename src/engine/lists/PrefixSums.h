#pragma once

#include <vector>

namespace Trellis
{

// A Fenwick tree over lengths that are never negative: changing one, summing and searching each take logarithmic time.
class PrefixSums
{
public:
    void Assign(std::vector<double> lengths);
    void Add(int index, double change);

    double SumBefore(int index) const;

    // The largest number of leading lengths whose sum does not exceed the limit.
    int CountWithin(double limit) const;

private:
    std::vector<double> m_tree; // Entry i holds the sum of the lengths from i & (i + 1) to i.
};

}
