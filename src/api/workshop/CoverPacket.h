#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Plumvine::Network
{

struct CoverPacket
{
    int64_t CoverId = 0;
    std::string CoverUrl;

    bool operator==(CoverPacket const&) const = default;
    TRELLIS_DESCRIBE(CoverPacket, CoverId, CoverUrl)
};

struct CoverPacketArray
{
    int64_t NovelId = 0;
    std::vector<CoverPacket> Covers;

    bool operator==(CoverPacketArray const&) const = default;
    TRELLIS_DESCRIBE(CoverPacketArray, NovelId, Covers)
};

}
