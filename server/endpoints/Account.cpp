#include "engine/base/Ascii.h"
#include "server/Routes.h"
#include "server/rules/Accounts.h"
#include "server/rules/Html.h"
#include "server/rules/Novels.h"
#include "server/rules/Secrets.h"
#include "server/rules/Sessions.h"

namespace Plumvine::Server
{

namespace
{

AccountPacket GetUser(Call& call)
{
    return Accounts::ToPacket(call, call.Me());
}

AccountPacket UpdateUser(Call& call, UpdateUserRequest const& request)
{
    auto& user = call.Me();
    if (request.Email)
    {
        if (request.Email->empty() || !EqualsIgnoringCase(*request.Email, user.Email))
            Accounts::RequireFreeEmail(call, *request.Email);
        user.Email = *request.Email;
        user.IsEmailVerified = false;
    }
    if (request.Password)
    {
        Require(!request.Password->empty());
        user.Password = Secrets::HashPassword(*request.Password);
        Sessions::CloseOthers(call, user.Id);
    }
    return GetUser(call);
}

// The user's comments stay, without a name.
void DeleteUser(Call& call)
{
    auto& store = call.Store;
    auto const& userId = call.Caller.UserId;
    for (auto& [id, novel] : store.Novels)
    {
        if (novel.UserId == userId)
            Novels::Delete(store, novel);
    }
    for (auto const& [id, character] : store.Characters)
    {
        if (character.UserId == userId)
            store.Pictures.erase(character.Picture);
    }
    std::erase_if(store.Characters, [&](auto const& entry) { return entry.second.UserId == userId; });
    std::erase_if(store.Grants, [&](auto const& entry) { return entry.second.UserId == userId; });
    Sessions::CloseOthers(call, userId);
    Sessions::Close(call);
    store.Users.erase(userId);
}

void CheckPassword(Call& call, PasswordRequest const& request)
{
    Require(Secrets::IsPasswordOf(call.Me(), request.Password), ErrorCode::INVALID_PASSWORD);
}

ConnectedSocialsPacket GetSocials(Call& call)
{
    return {Accounts::SocialTypesOf(call.Me())};
}

void LinkSocial(Call& call, SocialLinkRequest const& request)
{
    auto const socialId = Accounts::SocialIdIn(request.SocialType, request.SocialToken.value_or(""));
    Require(!call.Me().Socials.contains(request.SocialType), ErrorCode::ALREADY_CONNECTED_SOCIAL);
    Require(!Accounts::FindBySocialId(call, request.SocialType, socialId), ErrorCode::EXIST_SOCIAL_ID);
    call.Me().Socials[request.SocialType] = socialId;
}

void UnlinkSocial(Call& call, SocialLinkRequest const& request)
{
    auto& user = call.Me();
    Require(user.Socials.erase(request.SocialType), ErrorCode::IS_NOT_CONNECTED_SOCIAL);
    Require(!user.Socials.empty() || (user.Password && !user.Email.empty()), ErrorCode::NEED_TO_ASSIGN_EMAIL);
}

NotificationSettingPacket GetDeviceSetting(Call& call)
{
    auto const* const setting = Find(call.Me().Devices, call.Caller.DeviceId);
    Require(setting, ErrorCode::NOT_EXIST_DEVICE_SETTING);
    return *setting;
}

// The push token is not kept, since this server sends no notices.
NotificationSettingPacket UpdateDeviceSetting(Call& call, UpdateUserSettingRequest const& request)
{
    auto& user = call.Me();
    auto const [entry, isNew] = user.Devices.try_emplace(call.Caller.DeviceId,
        NotificationSettingPacket{
            .IsAllowUpdateReceive = true,
            .IsAllowEventReceive = user.HasEventConsent,
            .EventReceiveUpdatedAt = user.CreatedAt,
            .NightReceiveUpdatedAt = user.CreatedAt,
        });
    auto& setting = entry->second;
    auto const change = [&](bool& flag, DateTimeOffset& changedAt, std::optional<bool> wanted)
    {
        if (wanted && std::exchange(flag, *wanted) != *wanted)
            changedAt = call.Now;
    };

    // The app's first save holds its defaults, which must not take back the consent given at sign-up.
    if (!isNew || !user.HasEventConsent)
        change(setting.IsAllowEventReceive, setting.EventReceiveUpdatedAt, request.IsAllowEventReceive);
    change(setting.IsAllowNightReceive, setting.NightReceiveUpdatedAt, request.IsAllowNightReceive);
    setting.IsAllowUpdateReceive = request.IsAllowUpdateReceive.value_or(setting.IsAllowUpdateReceive);
    user.HasEventConsent = setting.IsAllowEventReceive;
    return setting;
}

Response VerifyIdentity(Call& call)
{
    auto* const user = Find(call.Store.Users, call.Argument);
    if (!user)
        return HtmlPage(call, {"계정을 찾을 수 없어요", "<p>앱에서 본인 인증을 다시 시작해 주세요.</p>"},
            {"There is no such account", "<p>Please start the verification again in the app.</p>"}, 404);
    user->IdentityExpiredAt = call.Now + TimeSpan::FromDays(365);
    return HtmlPage(call, {"본인 인증을 마쳤어요", "<p>이 창을 닫고 앱으로 돌아가 주세요.</p>"},
        {"Your identity is verified", "<p>Please close this window and go back to the app.</p>"});
}

}

void AddAccountRoutes(Routes& routes)
{
    routes.Add("GET /user", GetUser);
    routes.Add("PATCH /user", UpdateUser);
    routes.Add("DELETE /user", DeleteUser);
    routes.Add("GET /user/validation/password/", CheckPassword);
    routes.Add("GET /user/socials", GetSocials);
    routes.Add("POST /user/social", LinkSocial);
    routes.Add("DELETE /user/social", UnlinkSocial);
    routes.Add("GET /user/setting", GetDeviceSetting);
    routes.Add("PATCH /user/setting", UpdateDeviceSetting);
    routes.Add("GET /auth/identity/page/*", VerifyIdentity, {.Access = Access::Outside, .IsChangingGet = true});
}

}
