#include "app/services/ServerSettingService.h"

#include "api/account/ServerSettingRepository.h"

namespace Plumvine::Services
{

Task<Result<ServerSettingModel>> ServerSettingService::GetServerSetting()
{
    return m_serverSettingRepository->GetServerSetting();
}

}
