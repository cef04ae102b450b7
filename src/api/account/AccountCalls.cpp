#include "api/account/AccountCalls.h"

#include "api/Calls.h"
#include "api/NetworkUtility.h"

namespace Plumvine::Network::WebServiceHelper
{

Task<ApiResult<>> CallDuplicatedEmailAPI(std::string email)
{
    return Send<ApiError>(Get("/user/validation/email", EmailPacket{std::move(email)}, Handling(ErrorCode::DUPLICATED_EMAIL)));
}

Task<ApiResult<>> CallDuplicatedNicknameAPI(std::string nickname)
{
    return Send<ApiError>(Get("/user/validation/nickname", NicknameRequest{std::move(nickname)}, Handling(ErrorCode::DUPLICATED_NICKNAME)));
}

Task<ApiResult<>> CallValidatePassword(std::string const& password)
{
    PasswordRequest const request{NetworkUtility::HashPassword(password)};
    return Send<ApiError>(Get("/user/validation/password/", request, Handling(ErrorCode::INVALID_PASSWORD)));
}

Task<ApiResult<>> CallPostUserMailVerify()
{
    return Send<ApiError>(Post("/user/mail/verify"));
}

Task<ApiResult<AccountInfoPacket>> CallPasswordInfoAPI(std::string email)
{
    return Fetch<AccountInfoPacket, ApiError>(Get("/user/mail/password/info", EmailPacket{std::move(email)}));
}

Task<ApiResult<>> CallResetPasswordAPI(std::string email, std::string nickname)
{
    return Send<ApiError>(Post("/user/mail/password", ResetPasswordRequest{std::move(email), std::move(nickname)}));
}

Task<ApiResult<ConnectedSocialsPacket>> CallGetSocialsAPI()
{
    return Fetch<ConnectedSocialsPacket, ApiError>(Get("/user/socials"));
}

Task<ApiResult<>> CallConnectSocialAPI(SocialType socialType, std::string socialToken)
{
    return Send<ApiError>(Post("/user/social", SocialLinkRequest{socialType, std::move(socialToken)}));
}

Task<ApiResult<>> CallDisconnectSocialAPI(SocialType socialType)
{
    return Send<ApiError>(Delete("/user/social", SocialLinkRequest{socialType}));
}

Task<ApiResult<NotificationSettingPacket>> CallRegisterNotificationTokenAPI(std::string token)
{
    return Fetch<NotificationSettingPacket, ApiError>(Patch("/user/setting", UpdateUserSettingRequest{.FcmToken = std::move(token)}));
}

}
