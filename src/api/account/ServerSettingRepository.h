#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/account/ServerSettingModel.h"

namespace Plumvine::Network
{

class IServerSettingRepository : public Object
{
public:
    virtual Task<Result<ServerSettingModel>> GetServerSetting() = 0;
};

class NetworkServerSettingRepository final : public IServerSettingRepository
{
public:
    Task<Result<ServerSettingModel>> GetServerSetting() override;
};

}
