#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"

#include <cstdint>
#include <optional>

namespace Plumvine::Network
{

// A novel is a favourite as long as it has this record; the flag tells whether its updates are announced.
struct FavoriteNovelPacket
{
    int64_t NovelId = 0;
    bool IsSubscribe = false;

    [[nodiscard]] FavoriteNovelPacket With(std::optional<bool> isSubscribe) const { return {NovelId, isSubscribe.value_or(IsSubscribe)}; }

    bool operator==(FavoriteNovelPacket const&) const = default;
    TRELLIS_DESCRIBE(FavoriteNovelPacket, NovelId, IsSubscribe)
};

}
