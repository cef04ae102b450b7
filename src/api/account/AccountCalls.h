#pragma once

#include "api/ApiRequest.h"
#include "api/account/AccountPackets.h"
#include "engine/tasks/Task.h"
#include "foundation/records/NotificationSettingPacket.h"

#include <string>

namespace Plumvine::Network::WebServiceHelper
{

// Fails with DUPLICATED_EMAIL or DUPLICATED_NICKNAME, and without a dialog, when the text is taken.
Task<ApiResult<>> CallDuplicatedEmailAPI(std::string email);
Task<ApiResult<>> CallDuplicatedNicknameAPI(std::string nickname);

Task<ApiResult<>> CallValidatePassword(std::string const& password);
Task<ApiResult<>> CallPostUserMailVerify();
Task<ApiResult<AccountInfoPacket>> CallPasswordInfoAPI(std::string email);
Task<ApiResult<>> CallResetPasswordAPI(std::string email, std::string nickname);
Task<ApiResult<ConnectedSocialsPacket>> CallGetSocialsAPI();
Task<ApiResult<>> CallConnectSocialAPI(SocialType socialType, std::string socialToken);
Task<ApiResult<>> CallDisconnectSocialAPI(SocialType socialType);
Task<ApiResult<NotificationSettingPacket>> CallRegisterNotificationTokenAPI(std::string token);

}
