#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/novels/NovelSettingModel.h"

namespace Plumvine::Services
{

// How an author's novel is sold.
class NovelSettingService final : public Object
{
public:
    explicit NovelSettingService(Ref<Network::INovelSettingRepository> repository)
        : m_novelSettingRepository(std::move(repository))
    {
    }

    Task<Result<NovelSettingModel>> GetNovelSetting(int64_t novelId);

    // The answer is what the server has stored.
    Task<Result<NovelSettingModel, ErrorCode>> UpdateNovelSetting(int64_t novelId, NovelSettingModel setting);

private:
    Ref<Network::INovelSettingRepository> m_novelSettingRepository;
};

}
