#pragma once

#include "api/Repositories.h"
#include "api/novels/FavoriteNovelPacket.h"
#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"

#include <cstdint>

namespace Plumvine::Network
{

class NetworkFavoriteNovelRepository final : public Object
{
public:
    Task<Result<List<FavoriteNovelPacket>, ErrorCode>> FindAll();

    // Fails with INVALID_NOVEL_ID, and without a dialog, for a novel that is no favourite.
    Task<Result<FavoriteNovelPacket, ErrorCode>> FindByNovelId(int64_t novelId);

    Task<Result<FavoriteNovelPacket, ErrorCode>> Create(int64_t novelId);
    Task<Result<FavoriteNovelPacket, ErrorCode>> Update(FavoriteNovelPacket favorite);
    Task<ErrorCode> Delete(int64_t novelId);
};

}
