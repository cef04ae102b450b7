#pragma once

#include "api/Repositories.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/account/ServerSettingModel.h"

namespace Plumvine::Services
{

class ServerSettingService final : public Object
{
public:
    explicit ServerSettingService(Ref<Network::IServerSettingRepository> repository)
        : m_serverSettingRepository(std::move(repository))
    {
    }

    Task<Result<ServerSettingModel>> GetServerSetting();

private:
    Ref<Network::IServerSettingRepository> m_serverSettingRepository;
};

}
