#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/novels/NovelSettingModel.h"

#include <cstdint>

namespace Plumvine::Network
{

class NetworkNovelSettingRepository final : public Object
{
public:
    Task<Result<NovelSettingModel>> GetNovelSetting(int64_t novelId);
    Task<Result<NovelSettingModel, ErrorCode>> UpdateNovelSetting(int64_t novelId, NovelSettingModel setting);
};

}
