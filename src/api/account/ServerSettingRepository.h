#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/account/ServerSettingModel.h"

namespace Plumvine::Network
{

class NetworkServerSettingRepository final : public Object
{
public:
    Task<Result<ServerSettingModel>> GetServerSetting();
};

}
