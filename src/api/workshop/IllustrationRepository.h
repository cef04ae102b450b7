#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/episodes/IllustrationModel.h"

#include <cstdint>
#include <memory>

namespace Plumvine::Network
{

class NetworkIllustrationRepository final : public Object
{
public:
    Task<Result<IllustrationsModel>> FindByEpisodeId(int64_t episodeId);
    Task<Result<IllustrationModel, ErrorCode>> Upload(int64_t novelId, int64_t episodeId, std::shared_ptr<Texture> texture);
    Task<Result<IllustrationModel>> Update(int64_t episodeId, int64_t illustId, std::shared_ptr<Texture> texture);
    Task<Result<Unit>> Delete(int64_t episodeId, int64_t illustId);
};

}
