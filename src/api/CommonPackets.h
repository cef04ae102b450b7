#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"

#include <cstdint>

namespace Plumvine::Network
{

// The reply of a call that has nothing to tell.
struct EmptyPacket
{
    TRELLIS_DESCRIBE(EmptyPacket)
};

struct CountPacket
{
    int Count = 0;

    TRELLIS_DESCRIBE(CountPacket, Count)
};

// CursorIdx is the index of the first row in the order of the list.
struct PageRequest
{
    int64_t CursorIdx = 0;
    bool IsReturnNext = true;
    int Count = 0;

    TRELLIS_DESCRIBE(PageRequest, CursorIdx, IsReturnNext, Count)
};

struct NumberedPageRequest
{
    int PageIdx = 0;

    TRELLIS_DESCRIBE(NumberedPageRequest, PageIdx)
};

struct NovelRequest
{
    int64_t NovelId = 0;

    TRELLIS_DESCRIBE(NovelRequest, NovelId)
};

struct EpisodeRequest
{
    int64_t EpisodeId = 0;

    TRELLIS_DESCRIBE(EpisodeRequest, EpisodeId)
};

}
