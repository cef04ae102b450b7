#include "bench/AllocationCounter.h"

#include <cstdlib>
#include <new>

namespace
{

thread_local int64_t allocations = 0;

}

// The other unaligned forms of the standard library call these. The address sanitizer brings forms of its own, which must stay paired.
#if !__has_feature(address_sanitizer)

void* operator new(std::size_t size)
{
    ++allocations;
    if (auto* const memory = std::malloc(size ? size : 1))
        return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept
{
    std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept
{
    std::free(memory);
}

#else

extern "C" void __sanitizer_malloc_hook(void const volatile*, std::size_t)
{
    ++allocations;
}

#endif

namespace Trellis::Bench
{

AllocationCounter::AllocationCounter()
    : m_countAtStart(allocations)
{
}

int64_t AllocationCounter::Count() const
{
    return allocations - m_countAtStart;
}

}
