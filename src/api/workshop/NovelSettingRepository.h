#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/novels/NovelSettingModel.h"

#include <cstdint>

namespace Plumvine::Network
{

class INovelSettingRepository : public Object
{
public:
    virtual Task<Result<NovelSettingModel>> GetNovelSetting(int64_t novelId) = 0;
    virtual Task<Result<NovelSettingModel>> UpdateNovelSetting(int64_t novelId, NovelSettingModel setting) = 0;
};

class NetworkNovelSettingRepository final : public INovelSettingRepository
{
public:
    Task<Result<NovelSettingModel>> GetNovelSetting(int64_t novelId) override;
    Task<Result<NovelSettingModel>> UpdateNovelSetting(int64_t novelId, NovelSettingModel setting) override;
};

}
