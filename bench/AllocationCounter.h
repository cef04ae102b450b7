#pragma once

#include <cstdint>

namespace Trellis::Bench
{

// Counts the calls of operator new that this thread makes from now on. What the graphics driver takes with malloc is not among them,
// except in a build with sanitizers, which counts every allocation.
class AllocationCounter
{
public:
    AllocationCounter();

    int64_t Count() const;

private:
    int64_t m_countAtStart;
};

}
