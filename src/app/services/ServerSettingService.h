#pragma once

#include "api/account/ServerSettingRepository.h"

namespace Plumvine::Services
{

class ServerSettingService final : public Object
{
public:
    explicit ServerSettingService(Ref<Network::IServerSettingRepository> repository)
        : m_serverSettingRepository(std::move(repository))
    {
    }

    Task<Result<ServerSettingModel>> GetServerSetting() { return m_serverSettingRepository->GetServerSetting(); }

private:
    Ref<Network::IServerSettingRepository> m_serverSettingRepository;
};

}
