#include "app/services/IllustrationService.h"

#include "api/workshop/IllustrationRepository.h"

namespace Plumvine::Services
{

IllustrationService::IllustrationService(Ref<Network::IIllustrationRepository> repository)
    : m_illustrationRepository(std::move(repository))
{
}

Task<Result<List<IllustrationModel>>> IllustrationService::Fetch(int64_t episodeId, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const reply = co_await m_illustrationRepository->FindByEpisodeId(episodeId);
    if (!reply.IsOk())
        co_return Error();
    co_return Ok(reply.Value().Illustrations);
}

Task<Result<IllustrationModel, ErrorCode>> IllustrationService::Upload(int64_t novelId, int64_t episodeId, std::shared_ptr<Texture> texture)
{
    return m_illustrationRepository->Upload(novelId, episodeId, std::move(texture));
}

Task<Result<IllustrationModel>> IllustrationService::Update(int64_t episodeId, int64_t illustId, std::shared_ptr<Texture> texture)
{
    return m_illustrationRepository->Update(episodeId, illustId, std::move(texture));
}

Task<Result<Unit>> IllustrationService::Delete(int64_t episodeId, int64_t illustId)
{
    return m_illustrationRepository->Delete(episodeId, illustId);
}

}
