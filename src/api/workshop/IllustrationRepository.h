#pragma once

#include "core/Result.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"
#include "models/episodes/IllustrationModel.h"

#include <cstdint>
#include <memory>

namespace Plumvine::Network
{

class IIllustrationRepository : public Object
{
public:
    virtual Task<Result<IllustrationsModel>> FindByEpisodeId(int64_t episodeId) = 0;
    virtual Task<Result<IllustrationModel>> Upload(int64_t novelId, int64_t episodeId, std::shared_ptr<Texture> texture) = 0;
    virtual Task<Result<IllustrationModel>> Update(int64_t episodeId, int64_t illustId, std::shared_ptr<Texture> texture) = 0;
    virtual Task<Result<Unit>> Delete(int64_t episodeId, int64_t illustId) = 0;
};

class NetworkIllustrationRepository final : public IIllustrationRepository
{
public:
    Task<Result<IllustrationsModel>> FindByEpisodeId(int64_t episodeId) override;
    Task<Result<IllustrationModel>> Upload(int64_t novelId, int64_t episodeId, std::shared_ptr<Texture> texture) override;
    Task<Result<IllustrationModel>> Update(int64_t episodeId, int64_t illustId, std::shared_ptr<Texture> texture) override;
    Task<Result<Unit>> Delete(int64_t episodeId, int64_t illustId) override;
};

}
