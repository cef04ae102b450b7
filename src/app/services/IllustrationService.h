#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/episodes/IllustrationModel.h"

namespace Plumvine::Services
{

// The pictures that an author has uploaded for an episode.
class IllustrationService final : public Object
{
public:
    explicit IllustrationService(Ref<Network::IIllustrationRepository>);

    Task<Result<List<IllustrationModel>>> Fetch(int64_t episodeId, CancellationToken = {});
    Task<Result<IllustrationModel, ErrorCode>> Upload(int64_t novelId, int64_t episodeId, std::shared_ptr<Texture>);
    Task<Result<IllustrationModel>> Update(int64_t episodeId, int64_t illustId, std::shared_ptr<Texture>);
    Task<Result<Unit>> Delete(int64_t episodeId, int64_t illustId);

private:
    Ref<Network::IIllustrationRepository> m_illustrationRepository;
};

}
