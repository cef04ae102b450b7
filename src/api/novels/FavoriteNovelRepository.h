#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "foundation/records/FavoriteNovelPacket.h"

#include <cstdint>

namespace Plumvine::Network
{

class IFavoriteNovelRepository : public Object
{
public:
    virtual Task<Result<List<FavoriteNovelPacket>, ErrorCode>> FindAll() = 0;

    // Fails with INVALID_NOVEL_ID, and without a dialog, for a novel that is no favourite.
    virtual Task<Result<FavoriteNovelPacket, ErrorCode>> FindByNovelId(int64_t novelId) = 0;

    virtual Task<Result<FavoriteNovelPacket, ErrorCode>> Create(int64_t novelId) = 0;
    virtual Task<Result<FavoriteNovelPacket, ErrorCode>> Update(FavoriteNovelPacket favorite) = 0;
    virtual Task<ErrorCode> Delete(int64_t novelId) = 0;
};

class NetworkFavoriteNovelRepository final : public IFavoriteNovelRepository
{
public:
    Task<Result<List<FavoriteNovelPacket>, ErrorCode>> FindAll() override;
    Task<Result<FavoriteNovelPacket, ErrorCode>> FindByNovelId(int64_t novelId) override;
    Task<Result<FavoriteNovelPacket, ErrorCode>> Create(int64_t novelId) override;
    Task<Result<FavoriteNovelPacket, ErrorCode>> Update(FavoriteNovelPacket favorite) override;
    Task<ErrorCode> Delete(int64_t novelId) override;
};

}
