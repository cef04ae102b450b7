#include "app/services/NovelSettingService.h"

#include "api/workshop/NovelSettingRepository.h"

namespace Plumvine::Services
{

Task<Result<NovelSettingModel>> NovelSettingService::GetNovelSetting(int64_t novelId)
{
    return m_novelSettingRepository->GetNovelSetting(novelId);
}

Task<Result<NovelSettingModel, ErrorCode>> NovelSettingService::UpdateNovelSetting(int64_t novelId, NovelSettingModel setting)
{
    return m_novelSettingRepository->UpdateNovelSetting(novelId, setting);
}

}
