#pragma once

#include "api/ApiRequest.h"
#include "api/workshop/CoverPacket.h"
#include "core/List.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"

#include <cstdint>
#include <memory>

namespace Plumvine::Network::WebServiceHelper
{

Task<ApiResult<CoverPacketArray>> CallGetNovelCoversAPI(int64_t novelId);

// Without a texture nothing is sent and the task is cancelled.
Task<ApiResult<CoverPacket>> CallUpdateNovelCoverAPI(int64_t novelId, int64_t coverId, std::shared_ptr<Texture> const& texture);

Task<ApiResult<>> CallDeleteNovelCoverAPI(int64_t novelId, int64_t coverId);
Task<ApiResult<List<int64_t>>> CallGetCharacterEpisodeIdsAPI(int64_t characterId);

}
