/*
 * Fetches, makes and ends the links between the account and its sign-in providers. ToggleAsync
 * picks the direction from the state: linking first asks the provider for a token and then sends
 * it to the server, while unlinking goes to the server at once. A link in the state changes only
 * after the server has answered. m_atServer holds the providers with a link call under way, and
 * IsAtServer is derived from it.
 */
#include "screens/account/social/SocialSettingScreenPresenter.h"

#include "api/account/AccountCalls.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/PlayerPrefsKey.h"

namespace Plumvine::Screens
{

using namespace Network;

bool SocialSettingState::IsConnected(SocialType type) const
{
    return std::ranges::any_of(Socials, [type](auto const& social) { return social.Type == type && social.IsConnected; });
}

void SocialSettingScreenPresenter::SetConnected(SocialType type, bool isConnected)
{
    m_state.Update(
        [&](auto& next)
        {
            // A type that is not in the fixed list is ignored; no entry is added.
            if (auto const social = std::ranges::find(next.Socials, type, &ISocial::Type); social != next.Socials.end())
                social->IsConnected = isConnected;
        });
}

// Marks the provider as busy until the returned guard is destroyed, so the caller must keep the
// guard in a variable. A set is needed because calls can overlap: with Google and Kakao in it, the
// end of Google's call leaves Kakao, and IsAtServer stays true.
auto SocialSettingScreenPresenter::HoldAtServer(SocialType type)
{
    m_atServer.insert(type);
    ShowAtServer();
    return Finally(
        [this, type]
        {
            m_atServer.erase(type);
            ShowAtServer();
        });
}

void SocialSettingScreenPresenter::ShowAtServer()
{
    // The guard also ends when a cancelled call unwinds, and a destroyed presenter must not
    // publish a state.
    if (!IsDestroyed())
        m_state.Update([&](auto& next) { next.IsAtServer = !m_atServer.empty(); });
}

Task<bool> SocialSettingScreenPresenter::FetchSocialsAsync()
{
    auto const socials = co_await WebServiceHelper::CallGetSocialsAPI();
    m_token.ThrowIfCancelled();
    if (!socials.IsOk())
        co_return false;
    auto const& connected = socials.Value().ConnectedSocialTypes;
    // Each of the three is set, so a provider that the answer leaves out becomes unlinked.
    for (auto const type : {SocialType::Google, SocialType::Kakao, SocialType::Naver})
        SetConnected(type, std::ranges::find(connected, type) != connected.end());
    co_return true;
}

Task<> SocialSettingScreenPresenter::ToggleAsync(SocialType type)
{
    if (m_atServer.contains(type))
        co_return;
    if (m_state->IsConnected(type))
        co_await DisconnectAsync(type);
    else
        co_await ConnectSocialAsync(type);
}

Task<SocialSettingScreenPresenter::ConnectSocialResult> SocialSettingScreenPresenter::ConnectSocialAsync(SocialType type)
{
    auto const providerToken = co_await m_providerVisit->AskAsync(type, m_token);
    m_token.ThrowIfCancelled();
    if (IsEmptyOrWhiteSpace(providerToken))
        co_return ConnectSocialResult::FailedToReceiveToken;

    // The hold begins once the token is there, so the screen is not busy on its account while the
    // provider is being asked.
    auto const busy = HoldAtServer(type);
    auto const linked = co_await WebServiceHelper::CallConnectSocialAPI(type, providerToken);
    m_token.ThrowIfCancelled();
    auto const code = linked.IsOk() ? ErrorCode::OK : linked.Error().Code;
    if (code == ErrorCode::EXIST_SOCIAL_ID)
        co_return ConnectSocialResult::NotConnectableSocialAccount;
    // A link that already exists counts as a success, since the wanted result is in place.
    if (code != ErrorCode::OK && code != ErrorCode::ALREADY_CONNECTED_SOCIAL)
        co_return ConnectSocialResult::UnknownError;

    SetConnected(type, true);
    Preferences::SetInt(Const::PlayerPrefsKey::Account::LAST_LOGIN_METHOD, static_cast<int>(type));
    Preferences::Save();
    co_return ConnectSocialResult::Ok;
}

Task<bool> SocialSettingScreenPresenter::DisconnectAsync(SocialType type)
{
    auto const busy = HoldAtServer(type);
    auto const unlinked = co_await WebServiceHelper::CallDisconnectSocialAPI(type);
    m_token.ThrowIfCancelled();
    if (!unlinked.IsOk())
        co_return unlinked.Error().Code == ErrorCode::IS_NOT_CONNECTED_SOCIAL;
    SetConnected(type, false);
    co_return true;
}

}
