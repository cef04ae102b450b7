#include "engine/drawing/Codecs.h"

#include "engine/base/Guards.h"

#include <SDL_image.h>

#include <cstdlib>
#include <limits>

#include <sys/mman.h>

namespace Trellis::Codecs
{

namespace
{

// A codec fills a fresh block for each picture, and taking that from the system in small pages can cost more than the drawing does.
void* AllocateInLargePages(size_t size)
{
    constexpr size_t largePage = 2 << 20;
    if (size < largePage / 4 || size > std::numeric_limits<size_t>::max() - largePage)
        return std::malloc(size);
    auto const rounded = (size + largePage - 1) / largePage * largePage;
    auto* const block = std::aligned_alloc(largePage, rounded);
    if (block)
        madvise(block, rounded, MADV_HUGEPAGE);
    return block;
}

[[maybe_unused]] int const usesLargePages = SDL_SetMemoryFunctions(AllocateInLargePages, std::calloc, std::realloc, std::free);

}

// The codecs start themselves at first use, but not safely when that happens on two threads.
void StartCodecs()
{
    [[maybe_unused]] static int const started = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);

    // SDL keeps its last error text per thread, and frees it by itself only for threads that it started.
    thread_local Finally const freeErrorText([] { SDL_TLSCleanup(); });
}

Source Open(ByteSpan bytes)
{
    StartCodecs();
    auto const fits = !bytes.empty() && bytes.size() <= static_cast<size_t>(std::numeric_limits<int>::max());
    return Source(fits ? SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())) : nullptr);
}

Surface RasteriseSvg(std::string_view svg, int width, int height)
{
    auto const source = Open(AsBytes(svg));
    return Surface(source ? IMG_LoadSizedSVG_RW(source.get(), width, height) : nullptr);
}

}
